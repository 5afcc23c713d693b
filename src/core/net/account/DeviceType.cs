namespace Orvane;

public enum DeviceType
{
    PC = 1,
    Android = 2,
    iOS = 3,
    ALL = 4,
}
