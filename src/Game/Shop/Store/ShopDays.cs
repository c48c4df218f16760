namespace HammerHatch.Shop;

/// <summary>The days of the shop. They begin at midnight UTC for everybody.</summary>
public static class ShopDays
{
    /// <summary>
    /// Brings the record to a day: purchases are forgotten where theirs is over, and yesterday's bundles go.
    /// </summary>
    /// <param name="today">Midnight at its beginning, in Unix seconds.</param>
    /// <returns>Whether a new day has begun.</returns>
    public static bool BringTo(UserShop record, long today)
    {
        long last = record.dailyOfferUtcDay = DayCalendar.MendStoredDay(record.dailyOfferUtcDay, today);
        if (last >= today) return false;

        record.dailyOfferUtcDay = today;
        record.dailyOfferShopNames = [];
        record.OnResetDaily();
        if (TimeManager.GetWeekStartUtcDate(last) != TimeManager.GetWeekStartUtcDate(today)) record.OnResetWeekly();
        (DateTime then, DateTime now) = (TimeManager.ToUtcDateTime(last), TimeManager.ToUtcDateTime(today));
        if ((then.Year, then.Month) != (now.Year, now.Month)) record.OnResetMonthly();
        return true;
    }

    /// <summary>The clock was ahead: the bundles of that day give way to those before, and what was bought of either stays bought.</summary>
    public static void TakeBack(UserShop record, UserShop before, long today)
    {
        if (record.dailyOfferUtcDay <= today) return;
        (record.dailyOfferUtcDay, record.dailyOfferShopNames) = (before.dailyOfferUtcDay, before.dailyOfferShopNames);
        foreach ((string name, UserShopSlotData? slot) in before.dictShopSlot ?? [])
            if (slot != null && slot.buyCount > record.GetBuyCount(name)) record.dictShopSlot![name] = slot;
    }
}
