/*
 * Plays a reward effect for a present and raises the matching counter when the effect reports an
 * arrival, not when the present is tapped. Each Give method makes an effect object of its own, so
 * several can run at once, and a callback destroys that object at the end. The numbers live in
 * _coins, _hearts and _stars; Add changes one of them and has Refresh write them all to the
 * screen. The item has no counter and changes no number.
 */
#include "framework/core/behaviours/QelUI.h"
#include "framework/core/text/StringHelper.h"
#include "framework/ui/effects/Effector.h"
#include "framework/ui/rewards/RewardBezierEffect.h"
#include "framework/ui/rewards/RewardEffector.h"
#include "framework/ui/text/QELBitmapFont.h"
#include "platform/motion/Tween.h"
#include "platform/scene/template/Fields.h"
#include "platform/scene/template/Template.h"
#include "platform/ui/Label.h"

namespace game
{
using platform::Object;
using platform::Ref;
using platform::Tween;

// Presents that fly to their counters when they are tapped. It begins by giving one of each.
class RewardsSample final : public QelUI
{
public:
    void OnCreated() override { Refresh(); }
    void OnFirstFrame() override { StartRoutine(Co_GiveAll()); }
    void OnButtonEvent(platform::Button& button) override { StopRoutines(); } // somebody plays

    void GiveCoins()
    {
        constexpr int COUNT = 250;
        RewardEffector& effect = MakeEffect(*PresentCoins);
        // Each arrival adds the share it is given and not 1, so one flying coin can stand for
        // many.
        effect.onEachFinished = [this](int share) { Add(_coins, share, *Coins); };
        effect.Play(*FlyingCoin, COUNT, IconOf(*Coins).WorldPosition(), "UI_coin_create", "UI_coin_idle",
                    true);
    }
    void GiveHearts()
    {
        RewardEffector& effect = MakeEffect(*PresentHearts);
        // The argument is ignored and each arrival counts as one heart: three arrivals take the
        // counter from 2 to 5.
        effect.onEachFinished = [this](int) { Add(_hearts, 1, *Hearts); };
        effect.Play(RewardData(ERewardType::HEART, 3), IconOf(*Hearts).WorldPosition(), false);
    }
    void GiveStar()
    {
        auto& effect = platform::Instantiate<RewardBezierEffect>(&GetObject());
        effect.ShowStarUseMotion(
            IconOf(*PresentStar).WorldPosition(), IconOf(*Stars).WorldPosition(), true,
            [this] { Add(_stars, 1, *Stars); }, [&effect] { effect.GetObject().Destroy(); });
    }
    void GiveItem()
    {
        RewardEffector& effect = MakeEffect(*PresentItem);
        effect.Play(RewardData(ERewardType::ITEM, 2, 3002), [&effect] { effect.GetObject().Destroy(); }, {});
    }

private:
    RewardEffector& MakeEffect(const Object& present)
    {
        auto& effect = platform::Instantiate<RewardEffector>(&GetObject());
        effect.GetObject().SetWorldPosition(IconOf(present).WorldPosition());
        // effect is a reference, so the lambda refers to the effect object itself and not to a
        // local variable. It stays valid after this method returns, for as long as that object
        // lives.
        effect.onFinished = [&effect] { effect.GetObject().Destroy(); };
        return effect;
    }
    // The card needs a child named Icon, since the result of Find is dereferenced at once.
    static Object& IconOf(const Object& card) { return *card.Find("Icon"); }

    void Add(int& number, int more, const Object& counter)
    {
        number += more;
        Refresh();
        Object& icon = IconOf(counter);
        // Arrivals can follow each other within 0.25 seconds. Without this the earlier tween would
        // go on scaling the icon against the new one.
        Tween::Kill(icon);
        icon.SetScale(1.35f);
        Tween::Scale(icon, 1, 0.25f);
    }
    void Refresh()
    {
        const std::pair<Object*, int> counters[]{
            {Coins.Get(), _coins}, {Hearts.Get(), _hearts}, {Stars.Get(), _stars}};
        for (const auto& [counter, number] : counters)
            counter->Find("Text")->Get<platform::Label>()->text = StringHelper::Format("{0:#,##0}", number);
        Total->text = StringHelper::Format("{0:#,##0}", _coins);
    }

    platform::Routine Co_GiveAll()
    {
        using Give = void (RewardsSample::*)();
        co_await platform::Seconds(0.8f);
        for (const Give give : {&RewardsSample::GiveCoins, &RewardsSample::GiveHearts,
                                &RewardsSample::GiveStar, &RewardsSample::GiveItem})
        {
            (this->*give)();
            // The pause does not depend on the effects: gifts begin after about 0.8, 1.3, 1.8 and
            // 2.3 seconds and may overlap.
            co_await platform::Seconds(0.5f);
        }
    }

    Ref<Object> Coins;
    Ref<Object> Hearts;
    Ref<Object> Stars;
    Ref<Object> PresentCoins;
    Ref<Object> PresentHearts;
    Ref<Object> PresentStar;
    Ref<Object> PresentItem;
    Ref<Effector> FlyingCoin;
    Ref<QELBitmapFont> Total;

    int _coins = 12'500;
    int _hearts = 2;
    int _stars = 48;
};
FIELDS(RewardsSample, Coins, Hearts, Stars, PresentCoins, PresentHearts, PresentStar, PresentItem, FlyingCoin,
       Total, GiveCoins, GiveHearts, GiveStar, GiveItem)
}
