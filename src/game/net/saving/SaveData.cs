namespace Orvane;

/// <summary>
/// Something the game keeps between its runs, with everything that it refers to. All fields are saved but those marked with
/// <see cref="NotSavedAttribute"/>; things that two of them share stay shared.
/// </summary>
public abstract class SaveData(string key)
{
    protected DateTime createdTime = ServerTime.Now;
    protected DateTime updatedTime;
    protected string key = key;

    public DateTime CreatedTime => createdTime;

    /// <summary>The record under this key; none when there is none, or one that can't be read.</summary>
    public static T? Load<T>(string key)
        where T : SaveData
    {
        if (PrefUtil.GetBytes(key) is not { } data)
            return null;
        if (SerializeUtil.Deserialize(data) is not T record)
        {
            Game.Current.Preferences.PutAside(key);
            return null;
        }
        record.PostLoad();
        return record;
    }

    /// <summary>Whether the record was ever saved, in this run or before.</summary>
    public bool Exists() => updatedTime != default;

    /// <summary>When this returns, the record is on the disk.</summary>
    public void Save()
    {
        PreSave();
        updatedTime = ServerTime.Now;
        PrefUtil.SetValue(key, SerializeUtil.Serialize(this));
    }

    /// <summary>Deletes what is stored, at once. The object stays usable, and may be saved again.</summary>
    public virtual void Remove()
    {
        Game.Current.Preferences.Delete(key);
        updatedTime = default;
    }

    /// <summary>Runs on every loaded record before anybody gets it.</summary>
    public virtual void PostLoad() { }

    /// <summary>Runs at the start of every saving.</summary>
    public virtual void PreSave() { }
}
