/*
 * Builds a test screen in code out of four scroll strips, for tabs, inputs, buttons and output,
 * and fills it from tab descriptions. Begin opens a draft tab, SetDataParam and SetDataAction fill
 * it, and End moves it into the list from which UpdateUI rebuilds the strips. Turning a tab on
 * leads to OnClickTab, which recreates the fields and buttons. A button passes its action to Run,
 * and the action reads fields with GetInputText and writes with Log. All this works on one shared
 * instance, which Begin or Log makes if there is none yet.
 */
#include "devtools/apitest/ApiTestEditor.h"

#include "devtools/apitest/TestWidgets.h"
#include "platform/data/Format.h"
#include "platform/device/Log.h"
#include "platform/scene/Global.h"
#include "platform/ui/Label.h"
#include "platform/ui/LayoutGroup.h"
#include "platform/ui/Picture.h"
#include "platform/ui/ScrollView.h"
#include "platform/ui/TextField.h"
#include "platform/ui/Toggle.h"

namespace Morvelant
{
using namespace platform;
using TestWidgets::EScrollType;

namespace
{
// Length that each entry adds to the content of its strip. Four inputs make a column 400 high,
// twice the 200 of the input strip.
constexpr float TAB_WIDTH = 200;
constexpr float ROW_HEIGHT = 100;

// Where the strips lie, from the canvas's upper edge.
constexpr float TABS_END = 100;
// A gap of 10 follows each strip: 100 to 110, 310 to 320 and 520 to 530.
constexpr float INPUTS = 110;
constexpr float INPUTS_END = 310;
constexpr float BUTTONS = 320;
constexpr float BUTTONS_END = 520;
constexpr float OUTPUT = 530;

void Refuse(std::string_view what, std::string_view id, std::string_view why)
{
    platform::Log::Error(Format("[TabData][{0}][id: {1}] {2}", what, id, why));
}

// Makes the strip as wide as the canvas, between two distances from its upper edge.
void Place(const ScrollView& strip, float top, float bottom)
{
    // The anchors lie on the canvas's upper edge and y grows upwards, so distances from that edge
    // turn negative: 110 and 310 become a lower corner at -310 and an upper one at -110.
    UiRect& rect = UiRect::On(strip.GetObject());
    rect.SetPivot({0, 1});
    rect.SetAnchors({0, 1}, {1, 1});
    rect.SetOffsets({0, -bottom}, {0, -top});
}

void Clear(const ScrollView& view)
{
    // The loop runs over a copy, so it doesn't depend on the child list staying as it is while
    // children are destroyed.
    for (Object* child : std::vector(view.content->GetObject().Children()))
        child->Destroy();
}
}

// ---- Tabs

ApiTestEditor::TabData::TabData(std::string_view id) : Id(id)
{
    // An empty id is only logged here and the object exists all the same, which is why SetParam
    // and SetAction check Id again.
    if (id.empty())
        Refuse("Creation", id, "id is null.");
}

void ApiTestEditor::TabData::SetParam(std::string_view key, std::string_view value,
                                      std::string_view description)
{
    const auto refuse = [this](std::string_view why) { Refuse("SetParam", Id, why); };
    if (Id.empty())
        return refuse("id is null.");
    if (key.empty())
        return refuse("key is null.");
    // A repeated key leaves the first entry as it was. The vector keeps the order of the calls,
    // and the fields appear in that order.
    if (std::ranges::count(_params, key, &ParamData::Id) > 0)
        return refuse("key is already exist.");
    _params.push_back({std::string(key), std::string(value), std::string(description)});
}

void ApiTestEditor::TabData::SetAction(std::string_view key, ApiTestEditor::Action action)
{
    const auto refuse = [this](std::string_view why) { Refuse("SetAction", Id, why); };
    if (Id.empty())
        return refuse("id is null.");
    if (key.empty())
        return refuse("key is null.");
    // Calling an empty std::function throws std::bad_function_call, so one is turned away before a
    // button can hold it.
    if (!action)
        return refuse("action is null.");
    // Keys are compared among the actions only, so an input and a button of one tab may share a
    // key.
    if (std::ranges::count(_actions, key, &ActionData::Id) > 0)
        return refuse("key is already exist.");
    _actions.push_back({std::string(key), std::move(action)});
}

ApiTestEditor& ApiTestEditor::Begin(std::string_view id)
{
    // When a draft is still open, it stays and the calls chained after this one go on filling it.
    // When the id is taken by a finished tab, no draft opens, and each chained setter logs an
    // error instead.
    ApiTestEditor& editor = Instance();
    if (editor._tempTabData)
        platform::Log::Error(Format("[TestEditor][TabDataBegin][id: {0}] tab data to write is already began.",
                                    editor._tempTabData->Id));
    else if (std::ranges::count(editor._tabDatas, id, &TabData::Id) > 0)
        platform::Log::Error(Format("[TestEditor][TabDataBegin][id: {0}] tab data already exists.", id));
    else
        editor._tempTabData.emplace(id);
    return editor;
}

ApiTestEditor& ApiTestEditor::SetDataParam(std::string_view key, std::string_view value,
                                           std::string_view description)
{
    if (_tempTabData)
        _tempTabData->SetParam(key, value, description);
    else
        platform::Log::Error("[TestEditor][SetParam] tab data is null. need to begin.");
    return *this;
}

ApiTestEditor& ApiTestEditor::SetDataAction(std::string_view key, Action action)
{
    if (_tempTabData)
        _tempTabData->SetAction(key, std::move(action));
    else
        platform::Log::Error("[TestEditor][SetAction] tab data is null. need to begin.");
    return *this;
}

ApiTestEditor& ApiTestEditor::End()
{
    // The exchange empties the draft as it takes it, which moving from the optional alone wouldn't
    // do; otherwise the next Begin would find a draft still open. Without a draft this does
    // nothing.
    if (_tempTabData)
        _tabDatas.push_back(*std::exchange(_tempTabData, std::nullopt));
    return *this;
}

// ---- The screen

std::unique_ptr<ApiTestEditor>& ApiTestEditor::_instance()
{
    static Global<std::unique_ptr<ApiTestEditor>> instance;
    return *instance;
}

ApiTestEditor& ApiTestEditor::Instance()
{
    // The constructor is private, so std::make_unique couldn't call it.
    if (!_instance())
        _instance().reset(new ApiTestEditor());
    return *_instance();
}

ApiTestEditor::ApiTestEditor()
{
    Object& canvas = TestWidgets::CreateCanvas();
    _tabScroll = &TestWidgets::CreateScrollRect(canvas, EScrollType::HORIZONTAL);
    _tabScroll->content->GetObject().Add<ToggleGroup>();
    _inputScroll = &TestWidgets::CreateScrollRect(canvas, EScrollType::VERTICAL);
    _buttonScroll = &TestWidgets::CreateScrollRect(canvas, EScrollType::VERTICAL);
    _outputScroll = &TestWidgets::CreateScrollRect(canvas, EScrollType::VERTICAL);
    Place(*_tabScroll, 0, TABS_END);
    Place(*_inputScroll, INPUTS, INPUTS_END);
    Place(*_buttonScroll, BUTTONS, BUTTONS_END);
    // This strip keeps the stretched anchors from CreateBox and gets only margins, so it takes the
    // room below 530 whatever the canvas's height. The other three have fixed bands.
    UiRect::On(_outputScroll->GetObject()).SetMargins({.top = OUTPUT});
    _outputText = &TestWidgets::CreateText(_outputScroll->content->GetObject(), "Text", "",
                                           "30 #20242c left top notags");
}

void ApiTestEditor::UpdateUI()
{
    if (_instance())
        _instance()->ResetUI();
}

void ApiTestEditor::ResetUI()
{
    Clear(*_tabScroll);
    Clear(*_inputScroll);
    Clear(*_buttonScroll);
    // The references go together with the fields that Clear has just destroyed.
    _inputFields = {};
    ClearLog();
    // Three tabs make the row 3 * 200 = 600 wide.
    _tabScroll->content->SetSize(0, static_cast<float>(_tabDatas.size()) * TAB_WIDTH);
    _tabScroll->SetPosition({0, 0});

    Toggle* first = nullptr;
    for (const TabData& data : _tabDatas)
    {
        Toggle& tab = TestWidgets::CreateTab(_tabScroll->content->GetObject(), data.Id);
        // The handler holds its own copy of the id and OnClickTab looks the tab up again. A
        // reference to data could dangle once a later End makes _tabDatas grow.
        tab.Changes().Subscribe(tab,
                                [this, id = data.Id](bool isOn)
                                {
                                    if (isOn)
                                        OnClickTab(id);
                                });
        first = first ? first : &tab;
    }
    // Comes after the subscriptions, so that this change reaches OnClickTab and fills the strips
    // for the first tab. With no tabs they stay empty.
    if (first)
        first->isOn = true;
}

void ApiTestEditor::OnClickTab(std::string_view id)
{
    const auto tab = std::ranges::find(_tabDatas, id, &TabData::Id);
    if (tab == _tabDatas.end())
        return;
    const bool hasInputs = !tab->_params.empty(); // Without inputs the buttons take their room.
    _inputScroll->GetObject().SetActive(hasInputs);
    // The lower edge stays at 520, so the strip is 200 high with inputs above it and 410 without.
    Place(*_buttonScroll, hasInputs ? BUTTONS : INPUTS, BUTTONS_END);
    CreateInputs(*tab);
    CreateButtons(*tab);
}

void ApiTestEditor::CreateInputs(const TabData& tab)
{
    Clear(*_inputScroll);
    // Starting from an empty map keeps GetInputText from finding fields of the tab shown before.
    _inputFields = {};
    for (const ParamData& param : tab._params)
        _inputFields[param.Id] = &TestWidgets::CreateInput(_inputScroll->content->GetObject(), param.Id,
                                                           param.Param, param.Description);
    _inputScroll->content->SetSize(1, static_cast<float>(tab._params.size()) * ROW_HEIGHT);
    _inputScroll->SetPosition({0, 1});
}

void ApiTestEditor::CreateButtons(const TabData& tab)
{
    Clear(*_buttonScroll);
    ClearLog();
    // Each button gets a copy of its action, so a click doesn't depend on the TabData still lying
    // where it was.
    for (const ActionData& action : tab._actions)
        TestWidgets::CreateButton(_buttonScroll->content->GetObject(), action.Id,
                                  [this, run = action.Action] { Run(run); });
    _buttonScroll->content->SetSize(1, static_cast<float>(tab._actions.size()) * ROW_HEIGHT);
    _buttonScroll->SetPosition({0, 1});
}

void ApiTestEditor::Run(const Action& action)
{
    // The output shows one run at a time. An action that calls Log later, from a callback, still
    // adds to what stands there then.
    ClearLog();
    _outputScroll->SetPosition({0, 1});
    try
    {
        action();
    }
    catch (const std::exception& error)
    {
        platform::Log::Exception("an action of the API test editor");
        SetLog(error.what());
    }
}

std::string ApiTestEditor::GetInputText(std::string_view key)
{
    // Gives what the field holds now, not what SetDataParam was given: a field that began as "1"
    // and was edited to "7" yields "7".
    const Ref<TextField>* field = _instance() ? _instance()->_inputFields.Find(key) : nullptr;
    return field ? *(*field)->text : "";
}

// ---- The log

void ApiTestEditor::Log(std::string_view text)
{
    Instance().SetLog(text);
}

void ApiTestEditor::SetLog(std::string_view text)
{
    constexpr float MARGINS = 10;
    const std::string& before = _outputText->text;
    // The line break goes before each line but the first, so "a" and then "b" give "a\nb".
    _outputText->text = before + (before.empty() ? "" : "\n") + std::string(text);
    // Measured after the new text is set, so that the content grows with it: a preferred height of
    // 340 makes it 350 high.
    _outputScroll->content->SetSize(1, _outputText->PreferredHeight() + MARGINS);
}

void ApiTestEditor::ClearLog()
{
    _outputText->text = "";
    _outputScroll->content->SetSize(1, 0);
}
}
