using Orvane.Assets;

namespace Orvane;

/// <summary>A condition that an action may refer to. No action evaluates one at present.</summary>
public sealed class ScenarioConditionForm : Form;

public sealed class ScenarioConditionContainer : Container<ScenarioConditionForm>;

public sealed class ScenarioConditionContainers : Containers<ScenarioConditionContainer, ScenarioConditionForm>;
