namespace Orvane.Banners;

public sealed class Gacha : BannerForm;

public sealed class Quest : BannerForm;

public sealed class URL : BannerForm;

public sealed class MedalExchange : BannerForm;

public sealed class LimitedMission : BannerForm;

public sealed class KillCountEvent : BannerForm;
