/*
 * Ties references by name to one asset type each. RecordReader looks up the Asset and Assets
 * properties by reflection and uses their types to complete names written without an extension, so
 * renaming or retyping one changes how content is read.
 */
namespace Orvane.Assets;

public sealed class GameObjectContainer : ObjectContainer
{
    public GameObjectContainer() { }

    public GameObjectContainer(string assetName) => Set(assetName);

    public Template? Asset => Load<Template>();
}

public sealed class GameObjectContainers : ObjectContainers
{
    public Template?[] Assets => Load<Template>();
}

public sealed class SpriteContainer : ObjectContainer
{
    public Sprite? Asset => Load<Sprite>();
}

public sealed class SpriteContainers : ObjectContainers
{
    public Sprite?[] Assets => Load<Sprite>();
}

public sealed class DataAssetContainer : ObjectContainer
{
    public DataAsset? Asset => Load<DataAsset>();
}

public sealed class DataAssetContainers : ObjectContainers
{
    public DataAsset?[] Assets => Load<DataAsset>();
}
