// The press handlers of these banners are defined next to the home screen.
namespace Orvane.Banners;

public sealed partial class Gacha : BannerForm;

public sealed partial class Quest : BannerForm;

public sealed partial class URL : BannerForm;

public sealed partial class MedalExchange : BannerForm;

public sealed partial class LimitedMission : BannerForm;

public sealed partial class KillCountEvent : BannerForm;
