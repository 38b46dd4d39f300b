/*
 * Follows popups that do not open at once: from a template loaded in the background, from an
 * address, or not at all because the load fails. While a load is under way the manager shows
 * nothing, yet reserved popups wait for it, and Clear makes a late result worthless. The fixture
 * listens to the manager and logs "told", which can be compared with the "created" of the
 * callbacks. The last test reads the manager's settings from a file.
 */
#include "PopupStage.h"

#include "framework/ui/popups/QelPopupManagerSpec.h"
#include "platform/data/Paths.h"
#include "platform/scene/template/Fields.h"
#include "platform/scene/template/Template.h"

#include <gmock/gmock.h>

using namespace game;
using platform::Object;
using testing::ElementsAre;

class FarPopup final : public HookedPopup
{
};
class LostPopup final : public HookedPopup
{
};
FIELDS(FarPopup)
POPUP_ATTRIBUTE(FarPopup, .url_path = "https://example.org/far", .sync = false, .local = false)
POPUP_ATTRIBUTE(LostPopup, .local_path = "Test/Nowhere", .sync = false)

namespace
{
struct PopupLoadingTest : PopupStage, IPopupEventListener
{
    // The manager belongs to the base class and outlives this part of the fixture, so the listener
    // has to sign off in the destructor.
    PopupLoadingTest() { popups.AddListener(*this); }
    ~PopupLoadingTest() override { popups.RemoveListener(*this); }
    void OnCreatePopup() override { log.push_back("told"); }
    void OnDestroyPopup() override {}

    template <class T>
    bool ShowsOnly() const
    {
        return popups.displayedPopupCount() == 1 && popups.Has(typeid(T));
    }
};

TEST_F(PopupLoadingTest, OneThatLoadsInTheBackgroundOpensLaterAndIsWaitedFor)
{
    popups.Show<LatePopup>([this](LatePopup&) { log.push_back("created"); });
    // Nothing is on display yet, but the reserved popups must still queue behind the one that
    // loads.
    popups.Reserve<LatePopup>();
    popups.Reserve<PlainPopup>();
    EXPECT_TRUE(popups.hasNoPopup());
    Frames(2);
    EXPECT_THAT(log, ElementsAre("told", "created"));
    for (int late = 0; late < 2; ++late)
    {
        // The second round is the reserved LatePopup, which needs frames of its own to load before
        // it opens.
        Frames(2);
        ASSERT_TRUE(ShowsOnly<LatePopup>());
        popups.topPopup()->CloseNow();
    }
    EXPECT_TRUE(ShowsOnly<PlainPopup>());
}

TEST_F(PopupLoadingTest, ALoadThatFailsMakesRoomAndAClearedOneNeverOpens)
{
    popups.Show<LostPopup>();
    // The failed load must free its place, or the reserved popup would wait forever.
    popups.Reserve<PlainPopup>();
    Frames(2);
    EXPECT_TRUE(ShowsOnly<PlainPopup>());

    popups.Show("LatePopup");
    // The load has begun but is not finished. Its result must not appear beside the popup that is
    // reserved next.
    popups.Clear();
    popups.Reserve<DimmedPopup>();
    Frames(2);
    EXPECT_TRUE(ShowsOnly<DimmedPopup>());
}

TEST_F(PopupLoadingTest, AClassWithoutATemplateShowsNothing)
{
    popups.Show<HookedPopup>([this](HookedPopup&) { log.push_back("created"); });
    EXPECT_TRUE(popups.hasNoPopup());
    // Listeners are told before the template is looked for, so they hear of a popup that never
    // comes; the callback does not.
    EXPECT_THAT(log, ElementsAre("told"));
}

struct BrokenListener final : IPopupEventListener
{
    void OnCreatePopup() override { throw std::runtime_error("broken"); }
    void OnDestroyPopup() override {}
};

TEST_F(PopupLoadingTest, AListenerThatFailsKeepsNoOtherFromHearing)
{
    BrokenListener broken;
    // Signing off and on again puts the broken listener first, so its exception comes before this
    // one is told.
    popups.RemoveListener(*this);
    popups.AddListener(broken);
    popups.AddListener(*this);
    Open<PlainPopup>();
    EXPECT_THAT(log, ElementsAre("told"));
    EXPECT_TRUE(ShowsOnly<PlainPopup>());
    // The listener is a local object, so the manager has to forget it before the test returns.
    popups.RemoveListener(broken);
}

struct FetchingManager final : QelPopupManager
{
    void LoadFromUrl(Loaded callback, std::string_view address, bool) override
    {
        // Keeps the callback instead of loading, so a test decides when the popup arrives, even
        // after a Clear. The address is copied because a view need not outlive the call.
        loaded = std::move(callback);
        url = address;
    }
    Loaded loaded;
    std::string url;
};

TEST_F(PopupLoadingTest, OnlyAManagerWithALoaderShowsPopupsFromAnAddress)
{
    EXPECT_THROW(popups.Show<FarPopup>(), std::logic_error);

    auto& manager = Object::Create("manager").Add<FetchingManager>();
    // Stands for what a loader would deliver: a frame that is switched off and carries the popup's
    // class.
    Object& source = platform::Instantiate("Prefab/Popup/PopupFrame", nullptr, {.active = false});
    source.Add<FarPopup>();
    manager.Show<FarPopup>({}, {}, {}, false);
    EXPECT_EQ(manager.url, "https://example.org/far");
    manager.loaded(source);
    ASSERT_TRUE(manager.GetPopup<FarPopup>());
    // Ready although no frame has passed since it was delivered.
    EXPECT_TRUE(manager.topPopup()->IsReady());

    manager.Show<FarPopup>();
    manager.Clear();
    // The answer to a load that was cleared in the meantime is dropped.
    manager.loaded(source);
    EXPECT_TRUE(manager.hasNoPopup());
}

TEST_F(PopupLoadingTest, SettingsThatTheFileLacksKeepTheirDefaults)
{
    // Has to be written before the settings are asked for. The size names only x, so y must keep
    // its default of 1136: defaults hold for single fields, not just for whole entries.
    platform::Files::Write(platform::Paths::Resources() + "/PopupManagerSpec.json",
                           "{ _referanceResolution: { x: 720 }, _sortingLayer: \"Popup\" }");
    const QelPopupManagerSpec& spec = QelPopupManagerSpec::Instance();
    EXPECT_EQ(spec._referanceResolution.x, 720);
    EXPECT_EQ(spec._referanceResolution.y, 1136);
    EXPECT_EQ(spec._sortingLayer, "Popup");
}
}
