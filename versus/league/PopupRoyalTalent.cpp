/*
 * Fills a popup with one card per talent type and sells levels, with chance picking which talent
 * grows. PrevOpen sets the controller, creates the cards and then fills them, so that later
 * refreshes can rely on both. Totals, limits and prices are read anew from the model and the
 * static tables at each refresh and each tap. A purchase runs as a routine: lights run over the
 * cards, the draw is made, the winning cards count up, and then the server is told. If it refuses,
 * the cards are filled again from the model.
 */
#include "versus/league/PopupRoyalTalent.h"

#include "analytics/AnalyticsHelper.h"
#include "assets/sound/SoundManager.h"
#include "framework/core/log/SDebug.h"
#include "framework/core/text/ProjectExtensions.h"
#include "framework/ui/popups/PopupNoticeText.h"
#include "framework/ui/popups/PopupSimple.h"
#include "platform/draw/CanvasGroup.h"
#include "platform/scene/template/Fields.h"
#include "platform/scene/template/Template.h"
#include "platform/time/Timers.h"
#include "platform/ui/Button.h"
#include "platform/ui/Label.h"
#include "platform/ui/Picture.h"
#include "server/model/ServerModel.h"
#include "server/statics/Statics.h"
#include "server/statics/stages/Stage.h"
#include "shell/bars/AttrHelper.h"
#include "shell/bars/GoodsTopUI.h"
#include "shell/calls/CoverCall.h"
#include "shell/lobby/Lobby.h"
#include "shell/ports/StageButtonPort.h"
#include "versus/league/PopupRoyalTalentItem.h"

namespace game
{
using platform::Button;
using platform::Routine;
using platform::Seconds;
using ProjectExtensions::Locale;

FIELDS(PopupRoyalTalent, OBJ_Talents, BTN_GetTalent, BTN_GetTalent_Small, BTN_GetTenTalents, BTN_DevReset,
       IMG_BG, TXT_Talent, TXT_Enable, TXT_GetTalentCost, TXT_GetTalentCost1, TXT_GetTenTalentsCost,
       TXT_UpgradableCount, TXT_Level, _btnBG)
TEMPLATE(PopupRoyalTalent, "Prefab/Popup/Blitz/PopupRoyalTalent")

namespace
{
constexpr std::string_view CARD = "Prefab/Popup/Blitz/PopupRoyalTalentItem";

int64_t Coins()
{
    return AttrHelper::Instance()->GetAttr(AttrHelper::EAttrType::Cash);
}

int ClearedStages()
{
    // The current stage isn't cleared yet: with currentStage at 31, 30 stages are cleared. The tap
    // handlers compare a stage with currentStage by "less than", which comes to the same rule.
    return ServerModel::Instance().currentStage() - 1;
}

// The stage that earns the next level may be one that is still to come.
bool IsThere(int stage)
{
    return !Statics::Instance()
                .stage.Where([stage](const ServerStatics::Stage& row) { return row.stage_id == stage; })
                .empty();
}
}

// Model() goes through Controller, so that is set before anything reads a talent, and the cards
// must exist before UpdateAll walks over them. The first UpdateAll shows what the model holds now.
// If the levels aren't known yet, LoadTalents fills the cards again once they have come.
void PopupRoyalTalent::PrevOpen()
{
    QelPopup::PrevOpen();
    Controller = &RoyalTalentController::GetController();
    UpdateTalents();
    UpdateAll();
    Model().OnServerUpdated.Subscribe(*this, [this](int) { UpdateAll(); });
    if (!RoyalTalentModel::IsKnown())
        LoadTalents();

    _goodsTopUI = &GoodsTopUI::AddTo(*this, {.background = true, .heart = true, .coin = true, .plus = true});
    AnalyticsHelper::RoyalSkillInit();
}

// They lie where the button was that leads here, and some tap that twice.
void PopupRoyalTalent::PostOpen()
{
    constexpr float A_MOMENT = 1.2f;
    QelPopup::PostOpen();
    for (const auto& button : {BTN_GetTalent, BTN_GetTalent_Small, BTN_GetTenTalents})
    {
        // The block sits on a group of its own. UpdateButtonsView writes takesInput of the
        // single-level buttons themselves at every refresh, and one that came within this moment
        // would lift a block set there.
        auto& group = button->GetObject().Add<platform::CanvasGroup>();
        group.takesInput = false;
        platform::Timers::After(A_MOMENT, group, [&group] { group.takesInput = true; });
    }
}

void PopupRoyalTalent::LoadTalents()
{
    const auto ended = [this](bool success)
    {
        if (success)
        {
            // Held in a member, since a local cover would end as soon as this callback returns.
            _firstLook = ScreenCover::ForAMoment(); // He may still tap where the prices have just come.
            return UpdateAll();
        }
        // Without the levels there is nothing right to show or sell, so the popup goes and the
        // notice is shown without it.
        Close();
        PopupNoticeText::Toast(Locale("E_NETWORK_ERROR"));
    };
    RoyalTalentModel::LoadLevels(CoverCall(*this, ended));
}

// ---- What it shows

void PopupRoyalTalent::UpdateAll()
{
    UpdateTalentViews();
    UpdateTalentLevel();
    UpdateButtonsView();
}

// Runs once per opening. A second run would put another set of cards under OBJ_Talents, while the
// map would keep just the new ones.
void PopupRoyalTalent::UpdateTalents()
{
    for (const ETalentType type : platform::EnumValues<ETalentType>())
    {
        PopupRoyalTalentItem& card = InstantiateTalent();
        card.SetSkeletonDataAsset(type, *this);
        talentViews[type] = &card;
    }
}

PopupRoyalTalentItem& PopupRoyalTalent::InstantiateTalent()
{
    return platform::Instantiate<PopupRoyalTalentItem>(CARD, OBJ_Talents.Get());
}

PopupRoyalTalentItem* PopupRoyalTalent::GetTalentItemView(ETalentType inType) const
{
    const auto card = talentViews.find(inType);
    return card == talentViews.end() ? nullptr : card->second.Get();
}

// Of a talent that he has yet to learn he reads what its first level brings.
void PopupRoyalTalent::UpdateTalentViews()
{
    for (const auto& [type, card] : talentViews)
    {
        // A talent that the model doesn't have leaves its card as it is. Level 0 is looked up as
        // level 1, and level 4 as level 4.
        if (const RoyalTalent* talent = Model().GetMyTalent(type))
            card->UpdateView(*talent, Model().GetStaticTalent(type, std::max(talent->level, 1))->value);
    }
}

void PopupRoyalTalent::UpdateTalentLevel()
{
    const int total = Model().GetTotalLevel();
    const int limit = RoyalTalentModel::GetLevelLimit(ClearedStages());
    // Full means full for the stages cleared so far, not for good. With 30 of 30 the label reads
    // "30/30", the button takes the second picture, and the stage to clear replaces the price. At
    // 29 of 30 the price is back.
    const bool isFull = total == limit;
    TXT_Level->text = platform::Format("{0}/{1}", total, limit);
    BTN_GetTalent->GetObject().Get<platform::Picture>()->sprite = _btnBG.at(isFull ? 1 : 0);
    IMG_BG->SetActive(!isFull);
    TXT_Talent->GetObject().SetActive(!isFull);
    TXT_Enable->GetObject().SetActive(isFull);
    // The stage whose clearing allows the level after the present total. If the tables have no
    // such stage, the text says that this is all for now.
    const int next = RoyalTalentModel::GetStageLimitToLevelUp(total);
    TXT_Enable->text =
        IsThere(next) ? Locale("ABILITY_STAGE_LEVEL_DESC", next) : Locale("ABILITY_ALL_FOR_NOW");
}

void PopupRoyalTalent::UpdateButtonsView()
{
    const int total = Model().GetTotalLevel();
    const int count = Model().GetUpgradableLevelCount(ClearedStages());
    const int price = RoyalTalentModel::GetUpgradeCost(total + 1);
    int sum = 0;
    // Each level has its own price, so they are added one by one. With a total of 10 and a count
    // of 3 this sums the prices of levels 11, 12 and 13.
    for (int bought = 1; bought <= count; ++bought)
        sum += RoyalTalentModel::GetUpgradeCost(total + bought);

    // He has used up the levels of his stages, the talents could still grow, but no further stage
    // exists to send him to. Then the single button is off. At the highest total it isn't turned
    // off for this reason, so a tap can still say that the maximum is reached.
    const bool isEnd = total == RoyalTalentModel::GetLevelLimit(ClearedStages()) &&
                       !Model().IsMaxTotalLevel() &&
                       !IsThere(RoyalTalentModel::GetStageLimitToLevelUp(total));
    BTN_GetTalent->takesInput = BTN_GetTalent_Small->takesInput = Coins() >= price && !isEnd;
    TXT_GetTalentCost->text = TXT_GetTalentCost1->text = std::to_string(price);
    // It is all or nothing: coins for two of three levels don't bring up the button for many. With
    // one level to buy it would do the same as the single button, so the large single button stays
    // alone. The small one and the large one are never shown together.
    const bool canBuyAll = Coins() >= sum && count > 1;
    BTN_GetTenTalents->GetObject().SetActive(canBuyAll);
    BTN_GetTalent_Small->GetObject().SetActive(canBuyAll);
    BTN_GetTalent->GetObject().SetActive(!canBuyAll);
    TXT_GetTenTalentsCost->text = std::to_string(sum);
    TXT_UpgradableCount->text = "x" + std::to_string(count);
    BTN_DevReset->GetObject().SetActive(false);
}

void PopupRoyalTalent::HideItemDesc(ETalentType inTalentType)
{
    for (const auto& [type, card] : talentViews)
    {
        // The tapped card is left out because it turns its own description on or off right after
        // this call. Closing it here would make every tap open it.
        if (type != inTalentType)
            card->SetSelected(false);
    }
}

void PopupRoyalTalent::ShowNotice(const std::string& text, const Button& button) const
{
    PopupNoticeText::ToastAt(text, button.GetObject().WorldPosition().y);
}

// ---- Buttons

void PopupRoyalTalent::OnButtonEvent(Button& button)
{
    QelPopup::OnButtonEvent(button);
    // Both single buttons do the same. The pressed one is passed on so that a notice appears at
    // its height.
    if (&button == BTN_GetTalent.Get() || &button == BTN_GetTalent_Small.Get())
        OnClickGetTalentButton(button);
    else if (&button == BTN_GetTenTalents.Get())
        OnClickGetMultipleTalentsButton(button);
    else if (&button == BTN_DevReset.Get())
        PopupSimple::Confirm(
            "정말로 재능을 초기화 하시겠습니까?", [this] { Model().TEST_ResetServerData(); }, {}, "[DEV]");
}

// The checks go from the final to the passing: highest level, coins, then stage. If the next level
// needs stage 30, a player at stage 31 gets his draw and one at stage 30 is led there. When that
// stage doesn't exist nothing happens, and UpdateButtonsView has the button off for that case.
void PopupRoyalTalent::OnClickGetTalentButton(const Button& inButton)
{
    const int total = Model().GetTotalLevel();
    if (Model().IsMaxTotalLevel())
        return ShowNotice(Locale("ABILITY_MAX_LEVEL"), inButton);
    // The button is off when coins were short at the last refresh. This asks for the sum he has at
    // the tap.
    if (Coins() < RoyalTalentModel::GetUpgradeCost(total + 1))
        return ShowNotice(Locale("E_INVALID_COIN_VAL"), inButton);
    const int stage = RoyalTalentModel::GetStageLimitToLevelUp(total);
    if (stage < ServerModel::Instance().currentStage())
        StartRoutine(Co_UpgradeTalent());
    else if (IsThere(stage))
        LeadToStage();
}

void PopupRoyalTalent::OnClickGetMultipleTalentsButton(const Button& inButton)
{
    // Coins aren't asked about here, as UpdateButtonsView shows this button just when they cover
    // the whole sum. A stage that is missing gives a notice and doesn't lead away, unlike the
    // single button.
    if (Model().IsMaxTotalLevel())
        return ShowNotice(Locale("ABILITY_MAX_LEVEL"), inButton);
    const int stage = RoyalTalentModel::GetStageLimitToLevelUp(Model().GetTotalLevel());
    if (stage < ServerModel::Instance().currentStage())
        StartRoutine(Co_UpgradeMultipleTalents());
    else
        ShowNotice(Locale("ABILITY_NEEDS_STAGE", stage), inButton);
}

void PopupRoyalTalent::LeadToStage()
{
    AnalyticsHelper::RoyalSkillLimitMove();
    Close();
    // The press is handed over as a callback and captures nothing, so it doesn't depend on this
    // popup, which has been closed by then.
    Lobby::Instance()->OnMoveScreen(EPageType::HOME, {}, [] { StageButtonPort::Current().Press(); });
}

// ---- Purchases

bool PopupRoyalTalent::CanGrow(ETalentType type, int drawn) const
{
    const RoyalTalent* talent = Model().GetMyTalent(type);
    // Levels drawn in this run aren't in the model yet, so they are added to the offset that the
    // model keeps. With an offset of 1 and 2 drawn, the talent is asked whether 3 more levels
    // bring it to its maximum.
    return talent && !talent->IsMaxLevelWith(Model().GetWillUpdateOffset(type) + drawn);
}

RoyalTalentModel::Answered PopupRoyalTalent::WhenPaid()
{
    // After a refusal the cards show levels that he hasn't got.
    return CoverCall(
        *this,
        [this](bool success)
        {
            // After a success the cards have counted up already, before the call was sent, so just
            // a refusal needs them filled again.
            if (!success)
                UpdateAll();
        },
        ScreenCover::UNSEEN);
}

// A light jumps over the cards, and slows down.
Routine PopupRoyalTalent::Co_ShowUpgradeEffect()
{
    // This is for show: the card where the light ends isn't the one that is bought, since the
    // callers draw again afterwards. The five pauses last 0.10, 0.10, 0.11, 0.13 and 0.16 seconds,
    // 0.6 in all.
    constexpr int FLASHES = 5;
    for (const auto& [type, card] : talentViews)
        card->SetSelected(false);
    // SetSelected starts an animation, while IsSelected reads whether an image is active. A frame
    // in between lets the cards come to rest before they are asked.
    co_await platform::NextFrame();

    float pause = 0.1f;
    PopupRoyalTalentItem* last = nullptr;
    for (int flash = 0; flash < FLASHES; ++flash)
    {
        // The last card is still lit during this draw, so the light can't stay where it is. If one
        // talent alone can grow, the second draw finds none and the show ends early.
        const auto type = Model().GetRandomTalent(
            [this](ETalentType candidate)
            {
                const PopupRoyalTalentItem* card = GetTalentItemView(candidate);
                return card && !card->IsSelected() && CanGrow(candidate);
            });
        if (!type)
            break;
        if (last)
            last->SetSelected(false);
        last = GetTalentItemView(*type);
        last->SetSelected(true);
        co_await Seconds(pause);
        pause += 0.01f * static_cast<float>(flash);
    }
    if (last)
        last->SetSelected(false);
    co_await platform::NextFrame();
}

Routine PopupRoyalTalent::Co_UpgradeTalent()
{
    // Keeps taps away for as long as the routine lives. WhenPaid makes its own cover before this
    // one goes, so no second purchase can start in between.
    const ScreenCover cover(ScreenCover::UNSEEN);
    co_await Co_ShowUpgradeEffect();
    // Drawn without regard to which card was lit last. If no talent has room, the routine ends
    // before anything is sent.
    const auto type = Model().GetRandomTalent([this](ETalentType candidate) { return CanGrow(candidate); });
    if (!type)
        co_return;
    // There is a card for each type since UpdateTalents, so the pointer isn't checked.
    PopupRoyalTalentItem& card = *GetTalentItemView(*type);
    card.SetSelected(true);
    co_await Seconds(0.5f);
    SoundManager::Instance().Play("sfx_talent_get");
    // UpgradeTalent starts the animation and returns its length, and the wait lets it finish
    // before ShowRaised replaces it.
    co_await Seconds(card.UpgradeTalent(1));
    card.ShowRaised();
    Controller->UpgradeTalent(*type, WhenPaid());
}

Routine PopupRoyalTalent::Co_UpgradeMultipleTalents()
{
    const ScreenCover cover(ScreenCover::UNSEEN);
    co_await Co_ShowUpgradeEffect();
    const int count = Model().GetUpgradableLevelCount(ClearedStages());
    SDebug::LogWarning(platform::Format("[Talent] upgradableCount: {0}", count));
    // Counts the levels won per talent. The model isn't touched until the animations are over, so
    // this is what keeps a talent from being drawn beyond its maximum: with room for 2, it drops
    // out once 2 are counted here.
    RoyalTalentModel::Counts drawn;
    for (int bought = 0; bought < count; ++bought)
    {
        const auto type = Model().GetRandomTalent(
            [&](ETalentType candidate)
            {
                const int* levels = drawn.Find(candidate);
                return CanGrow(candidate, levels ? *levels : 0);
            });
        // Fewer levels than the count may be drawn if the talents run out of room. What follows
        // goes by what was drawn, not by the count.
        if (!type)
            break;
        ++drawn[*type];
        GetTalentItemView(*type)->SetSelected(true);
        co_await Seconds(0.05f);
    }
    co_await Seconds(0.5f);
    SoundManager::Instance().Play("sfx_talent_get");
    float length = 0;
    // Cards play the same animation side by side, so the length from the last one does for all.
    // With nothing drawn it stays 0.
    for (const auto& [type, levels] : drawn)
        length = GetTalentItemView(type)->UpgradeTalent(levels);
    co_await Seconds(length);
    for (const auto& [type, levels] : drawn)
    {
        GetTalentItemView(type)->ShowRaised();
        Model().UpdateMyTalent(type, levels);
    }
    // The levels are first entered in the model one talent at a time, then saved with a single
    // call.
    Model().SaveServerData(WhenPaid());
}
}
