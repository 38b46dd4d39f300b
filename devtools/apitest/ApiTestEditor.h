#pragma once

#include "platform/data/OrderedMap.h"
#include "platform/scene/Ref.h"

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace platform
{
class Label;
class ScrollView;
class TextField;
}

namespace Morvelant
{
// A screen on which testers try calls, made without any template: tabs, the fields and the buttons of the tab
// that shows, and a log. A scene describes its tabs and then shows them:
//
//     ApiTestEditor::Begin("Ads")
//         .SetDataParam("placement", "1", "a number")
//         .SetDataAction("Watch", [] { Watch(ApiTestEditor::GetInputText("placement")); })
//         .End();
//     ApiTestEditor::UpdateUI();
//
// What can't be added is logged as an error and left out. What an action throws is logged, too.
class ApiTestEditor
{
public:
    using Action = std::function<void()>;

    static ApiTestEditor& Begin(std::string_view id);
    ApiTestEditor& SetDataParam(std::string_view key, std::string_view value, std::string_view description);
    ApiTestEditor& SetDataAction(std::string_view key, Action action);
    ApiTestEditor& End();
    static void UpdateUI(); // Shows the tabs that have ended, and the first of them.

    // The text of a field of the tab that shows; empty where it has no such field.
    static std::string GetInputText(std::string_view key);
    static void Log(std::string_view text); // Adds a line.

private:
    struct ParamData
    {
        std::string Id;
        std::string Param; // The text at first.
        std::string Description;
    };
    struct ActionData
    {
        std::string Id;
        ApiTestEditor::Action Action;
    };
    class TabData
    {
    public:
        explicit TabData(std::string_view id);

        void SetParam(std::string_view key, std::string_view value, std::string_view description);
        void SetAction(std::string_view key, ApiTestEditor::Action action);

        std::string Id;
        std::vector<ParamData> _params;
        std::vector<ActionData> _actions;
    };

    ApiTestEditor();
    static std::unique_ptr<ApiTestEditor>& _instance();
    static ApiTestEditor& Instance(); // Made when it is first asked for.

    void ResetUI();
    void OnClickTab(std::string_view id);
    void CreateInputs(const TabData& tab);
    void CreateButtons(const TabData& tab);
    void Run(const Action& action);
    void SetLog(std::string_view text);
    void ClearLog();

    platform::Ref<platform::ScrollView> _tabScroll;
    platform::Ref<platform::ScrollView> _inputScroll;
    platform::Ref<platform::ScrollView> _buttonScroll;
    platform::Ref<platform::ScrollView> _outputScroll;
    platform::Ref<platform::Label> _outputText;
    std::vector<TabData> _tabDatas;
    std::optional<TabData> _tempTabData;
    platform::OrderedMap<std::string, platform::Ref<platform::TextField>> _inputFields;
};
}
