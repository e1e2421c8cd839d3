using System.Globalization;

namespace GameLogic;

public enum FormatTimeType
{
    HourMinSecType = 0,
    HourMinType = 1,
    MinSecType = 2,
    SecMillType = 3,
    DayHourMinType = 4,
    DayHourMinSecType = 5,
    ChineseHourMinType = 6,
    ChineseDayHourMinSecType = 7,
    DayToHourMinSecType = 8,
}

/// <summary>Which parts of a date are written, and the label behind each.</summary>
public sealed class DateFormatParam
{
    public const uint Year = 0x01,
        Month = 0x02,
        Day = 0x04,
        Hour = 0x08,
        Minute = 0x10,
        Second = 0x20;

    public uint mask;
    public string? strYear,
        strMonth,
        strDay,
        strHour,
        strMin,
        strSec;
    public bool numToChinese;

    internal bool Has(uint part) => (mask & part) != 0;
}

/// <summary>The server's clock, the arithmetic of days, and how times are written.</summary>
public static class TimeUtil
{
    public const int DaySeconds = 86400;

    public static readonly DateTime InitTime = new(1970, 1, 1);
    public static long ServerTime;

    /// <summary>Seconds added to UTC to give the server's wall clock.</summary>
    public static int ServerTimeGreenwich;
    public static float lastUpdateSeverTime;

    static readonly DateTime s_epoch = new(1970, 1, 1, 0, 0, 0, DateTimeKind.Utc);

    // ---- the server's clock

    public static void SetServerTime(ulong curSvrTime, int Secswest)
    {
        lastUpdateSeverTime = GameTime.realtimeSinceStartup;
        ServerTime = (long)curSvrTime;
        ServerTimeGreenwich = Secswest;
    }

    public static int GetServerSeconds() => unchecked((int)ServerTime) + (int)GameTime.realtimeSinceStartup - (int)lastUpdateSeverTime;

    public static double GetServerDetailSeconds() => ServerTime + ((double)GameTime.realtimeSinceStartup - lastUpdateSeverTime);

    public static int GetSvrLocalSec() => GetServerSeconds() + ServerTimeGreenwich;

    public static double UTCToSvrLocalSec(double utcTime) => utcTime + ServerTimeGreenwich;

    public static DateTime UTCToSvrLocalDateTime(double utcTime) => s_epoch.AddSeconds(UTCToSvrLocalSec(utcTime));

    public static DateTime GetSvrDateTime(bool isUTC) =>
        isUTC ? UTCToSvrLocalDateTime(GetServerDetailSeconds()) : s_epoch.AddSeconds(GetSvrLocalSec());

    public static uint GetServerTodaySeconds(bool isUTC)
    {
        var now = GetSvrDateTime(isUTC);
        return (uint)(now.Hour * 3600 + now.Minute * 60 + now.Second);
    }

    /// <summary>This machine's, and so the server's, unless that tells another offset.</summary>
    internal static TimeZoneInfo Zone { get; set; } = TimeZoneInfo.Local;

    /// <summary>When the server's wall clock will be so many seconds on: summer may begin or end on the way.</summary>
    public static long Ahead(long seconds)
    {
        long now = GetServerSeconds(),
            then = now + seconds;
        if ((int)Zone.GetUtcOffset(s_epoch.AddSeconds(now)).TotalSeconds != ServerTimeGreenwich)
            return then;
        var wall = InitTime.AddSeconds(then + ServerTimeGreenwich);
        // where summer ends at one o'clock, midnight comes twice: the server's day begins with the first
        var offset = Zone.IsAmbiguousTime(wall) ? Zone.GetAmbiguousTimeOffsets(wall).Max() : Zone.GetUtcOffset(wall);
        return then + ServerTimeGreenwich - (int)offset.TotalSeconds;
    }

    /// <summary>When the server's next day begins.</summary>
    public static long NextMidnight => Ahead(DaySeconds - GetServerTodaySeconds(false));

    /// <summary>By the server's wall clock, after which all begins anew.</summary>
    public static bool IsToday(long time) => time < NextMidnight && time >= Ahead(-(long)GetServerTodaySeconds(false));

    public static long UTCToClientLocalSec(uint utcTime) => (long)(s_epoch.AddSeconds(utcTime).ToLocalTime() - InitTime).TotalSeconds;

    // ---- days

    /// <summary>Day boundaries between two times; a day starts this long after midnight.</summary>
    public static uint CalcDiffDay(uint time1, uint time2, uint offsetZeroSecond)
    {
        uint min = Math.Min(time1, time2),
            max = Math.Max(time1, time2);
        return unchecked((max - min + (min - offsetZeroSecond) % DaySeconds) / DaySeconds);
    }

    public static uint CalcPassTimes(uint time1, uint time2, uint offsetZeroSecond) => CalcDiffDay(time1, time2, offsetZeroSecond);

    public static int GetSpanDay(int preServerTime, int rearServerTime, int offsetZeroSecond)
    {
        int Day(int time) => (int)(s_epoch.AddSeconds((long)time - offsetZeroSecond).ToLocalTime().Ticks / TimeSpan.TicksPerDay);
        return Day(rearServerTime) - Day(preServerTime);
    }

    public static int GetHowManySecondToNextTime(int time, int offset) => time == 0 ? 0 : DaySeconds - time % DaySeconds + offset;

    public static bool CheckIsSameDay(int time1, int time2) => s_epoch.AddSeconds(time1).Date == s_epoch.AddSeconds(time2).Date;

    /// <summary>Seconds until this weekday at this time after midnight, by the server's wall clock.</summary>
    public static int GetCurWeekSevenTime(DayOfWeek tarWeekDay, int offsetTime)
    {
        var now = s_epoch.AddSeconds(GetSvrLocalSec());
        int past = (int)now.TimeOfDay.TotalSeconds - offsetTime,
            days = tarWeekDay - now.DayOfWeek;
        if (days < 0 || days == 0 && past >= 1)
            days += 7;
        return days * DaySeconds - past;
    }

    // ---- texts

    public static string GetFormatTime(double time, FormatTimeType formatType, string fenge)
    {
        var t = TimeSpan.FromMilliseconds(Math.Round(time * 1000));
        int allHours = t.Days * 24 + t.Hours;
        string days = t.Days.ToString(CultureInfo.InvariantCulture),
            hours = Two(t.Hours),
            minutes = Two(t.Minutes),
            seconds = Two(t.Seconds);
        return formatType switch
        {
            FormatTimeType.HourMinSecType => hours + fenge + minutes + fenge + seconds,
            FormatTimeType.HourMinType => hours + fenge + minutes,
            FormatTimeType.MinSecType => Two(t.Hours * 60 + t.Minutes) + fenge + seconds,
            FormatTimeType.SecMillType => seconds + fenge + Two(t.Milliseconds / 10),
            FormatTimeType.DayHourMinType => Text(20010045, days, hours, minutes),
            FormatTimeType.DayHourMinSecType => Text(20010044, days, hours, minutes, seconds),
            FormatTimeType.ChineseHourMinType => Text(20010041, allHours.ToString(CultureInfo.InvariantCulture), minutes),
            FormatTimeType.ChineseDayHourMinSecType => Text(20010059, days, hours, minutes, seconds),
            FormatTimeType.DayToHourMinSecType => Two(allHours) + fenge + minutes + fenge + seconds,
            _ => "",
        };
    }

    /// <summary>Minutes and seconds up to an hour, hours below a day, else days.</summary>
    public static string GetFormatTimeAuto(float time, string fenge) =>
        GetFormatTime(
            time,
            time switch
            {
                <= 3600 => FormatTimeType.MinSecType,
                < DaySeconds => FormatTimeType.HourMinSecType, // a whole day in this form would read 00:00:00
                _ => FormatTimeType.DayHourMinType,
            },
            fenge
        );

    public static string? GetDateFormat(uint time, DateFormatParam? param, bool toSvrLocalTime)
    {
        if (param == null)
            return null;
        var date = toSvrLocalTime ? UTCToSvrLocalDateTime(time) : s_epoch.AddSeconds(time);
        var texts = TextConfigMgr.Instance;
        string Part(uint bit, int value, string? label, bool two) =>
            !param.Has(bit)
                ? ""
                : (
                    param.numToChinese ? texts.NumberToChinese(value)
                    : two ? Two(value)
                    : value.ToString(CultureInfo.InvariantCulture)
                ) + label;
        string year = !param.Has(DateFormatParam.Year)
            ? ""
            : (param.numToChinese ? texts.NumToChineseLikeYear(date.Year) : date.Year.ToString(CultureInfo.InvariantCulture))
                + param.strYear;
        return year
            + Part(DateFormatParam.Month, date.Month, param.strMonth, two: false)
            + Part(DateFormatParam.Day, date.Day, param.strDay, two: false)
            + Part(DateFormatParam.Hour, date.Hour, param.strHour, two: true)
            + Part(DateFormatParam.Minute, date.Minute, param.strMin, two: true)
            + Part(DateFormatParam.Second, date.Second, param.strSec, two: true);
    }

    /// <summary>A time left; a part that is not written is carried into the next smaller one.</summary>
    public static string? GetTimeLeftFormat(uint timeLeft, DateFormatParam? param, string? format, bool ignoreFirstZero)
    {
        if (param == null)
            return null;
        string Form(string number) => string.IsNullOrEmpty(format) ? number : string.Format(CultureInfo.InvariantCulture, format, number);
        var left = TimeSpan.FromSeconds(timeLeft);
        string text = "";
        bool first = true;
        long carry = 0;

        if (!param.Has(DateFormatParam.Day))
            carry = left.Days * 24;
        else if (!ignoreFirstZero || left.Days != 0)
        {
            text += Form(left.Days.ToString(CultureInfo.InvariantCulture)) + param.strDay;
            first = false;
        }

        carry += left.Hours;
        if (!param.Has(DateFormatParam.Hour))
            carry *= 60;
        else
        {
            if (!ignoreFirstZero || !first || carry != 0)
            {
                text += Form(Two(carry)) + param.strHour;
                first = false;
            }
            carry = 0;
        }

        carry += left.Minutes;
        if (!param.Has(DateFormatParam.Minute))
            carry *= 60;
        else
        {
            if (!ignoreFirstZero || !first || carry != 0)
                text += Form(Two(carry)) + param.strMin;
            carry = 0;
        }

        return param.Has(DateFormatParam.Second) ? text + Form(Two(carry + left.Seconds)) + param.strSec : text;
    }

    /// <summary>How long ago a server time was.</summary>
    public static string GetSpanTimeFormat(uint time)
    {
        long past = Math.Max(0, GetServerSeconds() - (long)time);
        return past switch
        {
            <= 59 => Text(20140001),
            < 3600 => Text(20140002, past / 60),
            < DaySeconds => Text(20140003, past / 3600, past / 60 % 60),
            _ => Text(20140004, past / DaySeconds),
        };
    }

    static string Two(long number) => number.ToString("D2", CultureInfo.InvariantCulture);

    static string Text(int id, params object[] args) => TextConfigMgr.Instance.GetText((TextDefine)id, args);
}
