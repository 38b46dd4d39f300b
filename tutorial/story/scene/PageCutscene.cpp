/*
 * Plays a scene as a queue of commands, each of which is finished before the next begins.
 * InitializeCutscene fills the queue and starts Co_Play, and ProcessCutscene turns a command into
 * moves of curtains or characters, a line, or a popup step. The moves keep `_characters` and
 * `_lineUp` up to date, and the lines read them to focus the talker and lean the others aside. A
 * line waits until OnBtnNext clears `_waitInput`. The last command and the skip button both lead
 * to CompleteCutscene, which tells the listeners and destroys the page.
 */
#include "tutorial/story/scene/PageCutscene.h"

#include "assets/bundles/AssetBundleManager.h"
#include "assets/sound/SoundManager.h"
#include "framework/core/files/UserConfig.h"
#include "framework/core/text/ProjectExtensions.h"
#include "framework/core/text/QELCommon.h"
#include "framework/ui/popups/PopupManager.h"
#include "platform/motion/Skeleton.h"
#include "platform/motion/Tween.h"
#include "platform/scene/Global.h"
#include "platform/scene/template/Fields.h"
#include "platform/scene/template/Prefab.h"
#include "platform/scene/template/Template.h"
#include "platform/ui/Button.h"
#include "platform/ui/UiRect.h"
#include "server/model/ServerModel.h"
#include "server/statics/service/ESystem.h"
#include "server/statics/service/Systems.h"
#include "server/statics/story/Episode.h"
#include "shell/profile/PopupUserProfile.h"
#include "shell/rewards/GrantedRewards.h"
#include "tutorial/story/scene/CutsceneCharacter.h"
#include "tutorial/story/scene/CutsceneDialogue.h"

namespace game
{
using platform::NextFrame;
using platform::Ref;
using platform::Routine;
using platform::Seconds;
using platform::Tween;
using ServerStatics::Systems;

FIELDS(PageCutscene, OBJ_Place, ANI_Place, IMG_TopCurtain, IMG_BottomCurtain, Slot_Character, Slot_Talk,
       BTN_Next, OBJ_Next, BTN_Skip, OBJ_Character, OBJ_Dialogue_Left, OBJ_Dialogue_Right)

namespace
{
constexpr Setting<int> CUTSCENE_PLAYED_AT{"DID_PLAY_CUTSCENE_STAGE"};

// Nothing here resets it at the end: IsCutsceneEnable counts on the Ref being null once the page
// is destroyed.
platform::Global<Ref<PageCutscene>> currentCutscene;
}

platform::Task<> PageCutscene::ReadAhead()
{
    platform::Prefab::Load(PATH);
    for (const char* figure : {"Face", "Place", "Audience"})
    {
        // The wait comes before each figure, as the prefab has already used up the first frame.
        co_await NextFrame();
        platform::SkeletonData::Load(std::string("Prefab/Page/Cutscene/") + figure);
    }
}

PageCutscene* PageCutscene::GetCurrentCutscene()
{
    return currentCutscene->Get();
}

void PageCutscene::OnCreated()
{
    *currentCutscene = this;
    BTN_Next->Clicks().Subscribe(*this, [this](platform::Button*) { OnBtnNext(); });
    BTN_Skip->Clicks().Subscribe(*this, [this](platform::Button*) { OnSkip(); });
    OBJ_Next->SetActive(false);
    // These three are only templates. They stay hidden, and their clones are switched on when they
    // are made.
    for (platform::Object* source :
         {&OBJ_Character->GetObject(), &OBJ_Dialogue_Left->GetObject(), &OBJ_Dialogue_Right->GetObject()})
        source->SetActive(false);
}

void PageCutscene::InitializeCutscene(int stage)
{
    constexpr int FIRST_SCENE = 3; // Everybody gets his name in it.
    CutsceneStage = stage;
    BTN_Skip->GetObject().SetActive(stage != FIRST_SCENE &&
                                    Systems::GetValue(ESystem::PT_TUTORIAL_CUT_SCENE_SKIP) == "1");
    ShowPlace();
    // For a stage without rows the queue is empty, and Co_Play goes straight to CompleteCutscene.
    _commandQueue = CreateCommands(stage);
    StartRoutine(Co_Play());
}

// The stage stands where the episode plays. Its pictures are those of the home page.
void PageCutscene::ShowPlace()
{
    const auto episode = ServerStatics::Episode::GetEpisodeByStage(CutsceneStage);
    if (episode &&
        AssetBundleManager::Instance().GetAssetBundle(ServerStatics::Episode::GetEpisodeBundlePath(*episode)))
        ANI_Place->Play(episode->GetPlaceName(), true);
}

// ---- Step by step

Routine PageCutscene::Co_Play()
{
    while (!_commandQueue.empty())
    {
        const CutsceneCommand command = std::move(_commandQueue.front());
        _commandQueue.pop_front();
        co_await ProcessCutscene(command);
    }
    CompleteCutscene();
}

// Takes the command by value: `move` and `talk` point into it across the waits, so the routine
// needs a copy of its own.
Routine PageCutscene::ProcessCutscene(CutsceneCommand command)
{
    if (const auto* move = std::get_if<MoveCutsceneCommand>(&command))
    {
        co_await Co_MoveCharacters(move->models);
    }
    else if (const auto* talk = std::get_if<TalkCutsceneCommand>(&command))
    {
        // Done for the popup steps too. No friend has their ids, so everybody goes dark meanwhile.
        FocusOn(*talk);
        if (talk->Id == CutsceneCharacter::PopupUserProfile)
            co_await Co_AskForName();
        else if (talk->Id == CutsceneCharacter::PopupReward)
            TakeReward();
        else
        {
            co_await Co_Talk(*talk);
            co_await Co_WaitInput();
        }
    }
    else if (std::holds_alternative<InitCutsceneCommand>(command))
    {
        co_await Co_MoveCurtains(TOP_CURTAIN_HEIGHT, BOTTOM_CURTAIN_HEIGHT);
    }
    else
    {
        BTN_Skip->GetObject().SetActive(false);
        Slot_Character->SetActive(false); // The curtain that goes would uncover those below the stage.
        // Not awaited, so the bubbles go while the curtains open.
        StartRoutine(Co_RemoveDialogues());
        co_await Co_MoveCurtains(0, 0);
    }
}

Routine PageCutscene::Co_WaitInput()
{
    // Asked only here at the start; a line that already waits still needs its tap.
    if (IsSkip)
        co_return;
    _waitInput = true;
    OBJ_Next->SetActive(true);
    while (_waitInput)
        co_await NextFrame();
    OBJ_Next->SetActive(false);
}

void PageCutscene::OnBtnNext()
{
    constexpr double LEAST_BETWEEN_TAPS = 0.3;
    const double now = platform::Time::Now();
    // Only accepted taps set the time. After one at 10.0 s, a tap at 10.2 is dropped, but one at
    // 10.35 counts if a line waits. Before the first tap `_lastTouched` is negative, and no pause
    // is asked for.
    if (!_waitInput || (_lastTouched >= 0 && now - _lastTouched < LEAST_BETWEEN_TAPS))
        return;
    _waitInput = false;
    _lastTouched = now;
}

void PageCutscene::OnSkip()
{
    CompleteCutscene();
}

void PageCutscene::CompleteCutscene()
{
    // Written before the event, so that a listener already finds it.
    UserConfig::Instance().SetKey(CUTSCENE_PLAYED_AT, ServerModel::Instance().currentStage());
    // A listener may destroy the page during Send. The Ref then tells so, before a member is
    // touched again.
    const Ref<PageCutscene> page(this);
    _completed.Send(this);
    if (page)
        GetObject().Destroy();
}

// ---- The stage

Routine PageCutscene::Co_MoveCurtains(float top, float bottom)
{
    constexpr float SECONDS = 0.5f;
    const auto move = [](const Ref<platform::UiRect>& curtain, float height)
    {
        // The setter runs long after this lambda has returned, so it holds its own copy of the
        // Ref.
        return Tween::Number(curtain->Height(), height, SECONDS,
                             [curtain](float now) { curtain->SetSize(1, now); })
            .SetEase(platform::Ease::LINEAR)
            .SetOwner(curtain->GetObject());
    };
    Tween::Fade(*OBJ_Place, top > 0 ? 1.f : 0.f, SECONDS);
    // Started before the wait for the lower curtain, so that both move at once.
    const Tween upper = move(IMG_TopCurtain, top);
    co_await move(IMG_BottomCurtain, bottom);
    co_await upper;
}

CutsceneCharacter& PageCutscene::CreateCharacter(int id, int slot)
{
    CutsceneCharacter& character = platform::Clone(*OBJ_Character, Slot_Character.Get(), {.active = true});
    character.InitCharacter(id, slot);
    _characters[id] = &character;
    return character;
}

// Who leaves waits below the stage, and comes back from there.
Routine PageCutscene::Co_MoveCharacters(Moves moves)
{
    const float seconds = IsSkip ? 0.2f : 0.5f;
    std::vector<Tween> ways;
    for (const auto& [id, slot, isOut] : moves)
    {
        // Frees the slot he had, if he only changes places; otherwise he would stand in two slots.
        std::ranges::replace(_lineUp, id, 0);
        _lineUp.at(slot) = isOut ? 0 : id;
        const auto known = _characters.find(id);
        // Who is known is used again, even if he waits below the stage. A new one is made right
        // below his slot and rises from there.
        const CutsceneCharacter& character =
            known == _characters.end() ? CreateCharacter(id, slot) : *known->second;
        const Tween way = Tween::LocalMove(
            character.GetObject(), CutsceneCharacter::CalculateCharacterPosition(id, slot, isOut), seconds);
        ways.push_back(way.SetEase(platform::Ease::LINEAR));
    }
    // All are on their way by now and take equally long, so waiting for them in turn takes no
    // longer than one way.
    for (const Tween& way : ways)
        co_await way;
}

// ---- Lines

void PageCutscene::FocusOn(const TalkCutsceneCommand& talk)
{
    for (const auto& [id, character] : _characters)
    {
        character->SetFocused(id == talk.Id);
        if (id == talk.Id)
            character->UpdateFace(talk.Face);
    }
    // Comes after the loop, because LeanBy divides by the scale that SetFocused has just changed.
    MakeRoomFor(talk.Id);
}

// The talker stands in front of all, and the outer listeners before the inner ones: so every face is seen.
void PageCutscene::MakeRoomFor(int talkerId)
{
    constexpr float FOR_TALKER = 46;
    constexpr float FOR_LISTENER = 14;
    // Each one handled is put in front of those before, so slots 1 and 2 end up behind 0 and 3.
    for (const int slot : {1, 2, 0, 3})
    {
        const auto character = _characters.find(_lineUp[slot]);
        // An empty slot holds 0, which is nobody's id, so it is passed over here.
        if (character == _characters.end())
            continue;
        const int neighbour = slot ^ 1; // 0 and 1 are neighbours, and 2 and 3.
        const float room = _lineUp[neighbour] == talkerId ? FOR_TALKER : FOR_LISTENER;
        const bool keepsPlace = character->first == talkerId || _lineUp[neighbour] == 0;
        // The lower slot of a pair leans left, the upper right. With {1, 2, 0, 4} and 2 talking, 1
        // leans by -46, while 2 and 4 keep their places; with 4 talking, 1 leans by -14 and 2 by
        // 14. The 0 also brings back who leaned before.
        character->second->LeanBy(keepsPlace ? 0 : slot < neighbour ? -room : room);
        character->second->GetObject().SetAsLastSibling();
    }
    if (const auto talker = _characters.find(talkerId); talker != _characters.end())
        talker->second->GetObject().SetAsLastSibling();
}

Routine PageCutscene::Co_Talk(TalkCutsceneCommand talk)
{
    constexpr float REMOVAL = 0.2f;
    if (const std::string voice = talk.SoundKey(); !voice.empty())
        SoundManager::Instance().Play(voice);
    // Makes room before the new bubble is added, so there are never more than MAX_DIALOGUE_COUNT.
    // The wait lets the removal be seen before the bubble is destroyed.
    while (std::ssize(_dialogues) >= MAX_DIALOGUE_COUNT)
    {
        _dialogues.front()->RemoveDialogueAnim();
        co_await Seconds(REMOVAL);
        _dialogues.front()->GetObject().Destroy();
        _dialogues.pop_front();
    }
    CutsceneDialogue& dialogue = CreateDialogue(talk);
    // The new bubble isn't in the queue yet, so the front is the older line. It can only move now,
    // as the new one's height depends on its text.
    if (!_dialogues.empty())
        _dialogues.front()->MakeRoomFor(dialogue.PreferredHeight());
    _dialogues.emplace_back(&dialogue);
    // With IsSkip no tap is waited for, so this half second is all the time the line gets.
    if (IsSkip)
        co_await Seconds(0.5f);
    else
        co_await NextFrame();
}

CutsceneDialogue& PageCutscene::CreateDialogue(const TalkCutsceneCommand& talk)
{
    // Who isn't on the stage has slot -1, which counts as left.
    const auto& source = CutsceneCharacter::IsOnRight(talk.Position) ? OBJ_Dialogue_Right : OBJ_Dialogue_Left;
    CutsceneDialogue& dialogue = platform::Clone(*source, Slot_Talk.Get(), {.active = true});
    dialogue.SetDialogue(talk.Id, ProjectExtensions::Locale(talk.Content));
    dialogue.PointAt(talk.Position);
    return dialogue;
}

Routine PageCutscene::Co_RemoveDialogues()
{
    // From the newest to the oldest, one a frame. The iterator lives across the waits, so
    // `_dialogues` must not change until this is through.
    for (auto dialogue = _dialogues.rbegin(); dialogue != _dialogues.rend(); ++dialogue)
    {
        (*dialogue)->RemoveDialogueAnim();
        co_await NextFrame();
    }
}

// ---- Steps without a line

Routine PageCutscene::Co_AskForName()
{
    const auto answered = [this](const HashtablePtr& result)
    {
        IsStillDue = !result->IsTrue(PopupUserProfile::KEY_IS_INTRODUCED);
        _nameGiven.Raise();
    };
    // The popup may close after the page is gone, and `answered` uses `this`; so it is tied to the
    // page's life.
    const auto closed = platform::WhileAlive(this, answered);
    PopupManager::Instance().Show<PopupUserProfile>({}, closed,
                                                    QELCommon::Hash(PopupUserProfile::KEY_FROM_CUTSCENE, true,
                                                                    PopupUserProfile::KEY_CAMEAR_OVERLAY,
                                                                    true));
    // Holds up the scene until the popup has closed and `answered` has set IsStillDue.
    co_await _nameGiven.Wait();
}

void PageCutscene::TakeReward()
{
    // If nothing was granted, NeedHeartReward keeps its value, which is empty from the start.
    if (const std::vector<std::string> granted = TakeGrantedTexts(); !granted.empty())
        NeedHeartReward = granted.front();
}
}
