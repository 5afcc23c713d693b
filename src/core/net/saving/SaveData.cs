namespace Orvane;

/// <summary>
/// A record that persists between runs, along with the objects it references. All fields are saved except those marked with <see
/// cref="NotSavedAttribute"/>, and shared references stay shared.
/// </summary>
public abstract class SaveData(string key)
{
    protected DateTime createdTime = ServerTime.Now;
    protected DateTime updatedTime;
    protected string key = key;

    public DateTime CreatedTime => createdTime;

    /// <summary>Loads the record with this key. Returns null if it is missing or unreadable.</summary>
    public static T? Load<T>(string key)
        where T : SaveData
    {
        if (PrefUtil.GetBytes(key) is not { } data)
            return null;
        if (SerializeUtil.Deserialize(data) is not T record)
        {
            Game.Current.Preferences.Quarantine(key);
            return null;
        }
        record.PostLoad();
        return record;
    }

    /// <summary>Whether the record was ever saved, in this run or before.</summary>
    public bool Exists() => updatedTime != default;

    /// <summary>Writes the record to disk before returning.</summary>
    public void Save()
    {
        PreSave();
        updatedTime = ServerTime.Now;
        PrefUtil.SetValue(key, SerializeUtil.Serialize(this));
    }

    /// <summary>Deletes the stored record immediately. The object stays usable and can be saved again.</summary>
    public virtual void Remove()
    {
        Game.Current.Preferences.Delete(key);
        updatedTime = default;
    }

    /// <summary>Called on a loaded record before it is returned.</summary>
    public virtual void PostLoad() { }

    /// <summary>Called before each save.</summary>
    public virtual void PreSave() { }
}
