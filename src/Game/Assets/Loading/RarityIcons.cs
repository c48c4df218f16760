namespace HammerHatch.Assets;

/// <summary>Pictures of rarities.</summary>
public static class RarityIcons
{
    extension(RarityUtility)
    {
        /// <summary>Puts the icon of a rarity on an image.</summary>
        public static void AssignIcon(Rarity rarity, Image? image) => GameAssetControl.AssignSpriteUI(RarityUtility.GetIconAssetName(rarity), image);
    }
}
