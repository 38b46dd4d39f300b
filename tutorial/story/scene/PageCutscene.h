#pragma once

#include "framework/core/behaviours/QELBehaviour.h"
#include "platform/time/Subject.h"
#include "platform/time/Task.h"
#include "tutorial/story/scene/CutsceneCommand.h"

#include <map>

namespace platform
{
class Button;
class Skeleton;
class UiRect;
}

namespace game
{
class CutsceneCharacter;
class CutsceneDialogue;

// A short scene of the story, on a stage between two curtains. The player reads each line for as long as he
// likes, and can leave out all but the first scene. It fills its parent, and destroys itself at the end.
//
//     auto& page = platform::Instantiate<PageCutscene>(PageCutscene::PATH, &canvas);
//     page.OnCompleteCutscene().Subscribe(*this, [this](PageCutscene* ended) { ... });
//     page.InitializeCutscene(13);
class PageCutscene final : public QELBehaviour
{
public:
    static constexpr std::string_view PATH = "Prefab/Page/Cutscene/PageCutscene";
    static constexpr float TOP_CURTAIN_HEIGHT = 427;
    static constexpr float BOTTOM_CURTAIN_HEIGHT = 521;
    static constexpr int MAX_DIALOGUE_COUNT = 2;

    // Reads its files, one a frame; else the frame that makes it would be long.
    static platform::Task<> ReadAhead();
    static PageCutscene* GetCurrentCutscene();
    static bool IsCutsceneEnable() { return GetCurrentCutscene() != nullptr; }

    void InitializeCutscene(int stage);
    // Sent once, whether the player has watched or skipped the scene, before the page is destroyed.
    const platform::Stream<PageCutscene*>& OnCompleteCutscene() const { return _completed; }

    bool IsSkip = false; // All goes on by itself, and faster.
    int CutsceneStage = 1;
    bool IsStillDue = false;     // His name hasn't reached the friends, who ask again some other time.
    std::string NeedHeartReward; // What the scene has handed over, as a text of rewards.

    void OnBtnNext();
    void OnSkip();

    void OnCreated() override;

private:
    using Routine = platform::Routine;
    using Moves = std::vector<MoveCutsceneCommand::MoveModel>;

    Routine Co_Play();
    Routine ProcessCutscene(CutsceneCommand command);
    Routine Co_WaitInput();
    void CompleteCutscene();

    Routine Co_MoveCurtains(float top, float bottom);
    Routine Co_MoveCharacters(Moves moves);
    Routine Co_Talk(TalkCutsceneCommand talk);
    Routine Co_RemoveDialogues();
    Routine Co_AskForName();
    void TakeReward();

    void ShowPlace();
    CutsceneCharacter& CreateCharacter(int id, int slot);
    CutsceneDialogue& CreateDialogue(const TalkCutsceneCommand& talk);
    void FocusOn(const TalkCutsceneCommand& talk);
    void MakeRoomFor(int talkerId);

    platform::Ref<platform::Object> OBJ_Place; // Holds all that the curtains uncover.
    platform::Ref<platform::Skeleton> ANI_Place;
    platform::Ref<platform::UiRect> IMG_TopCurtain;
    platform::Ref<platform::UiRect> IMG_BottomCurtain;
    platform::Ref<platform::Object> Slot_Character;
    platform::Ref<platform::Object> Slot_Talk;
    platform::Ref<platform::Button> BTN_Next;
    platform::Ref<platform::Object> OBJ_Next; // The picture of BTN_Next, shown while a line waits.
    platform::Ref<platform::Button> BTN_Skip;
    platform::Ref<CutsceneCharacter> OBJ_Character;
    platform::Ref<CutsceneDialogue> OBJ_Dialogue_Left;
    platform::Ref<CutsceneDialogue> OBJ_Dialogue_Right;

    std::deque<CutsceneCommand> _commandQueue;
    std::map<int, platform::Ref<CutsceneCharacter>> _characters;
    std::array<int, 4> _lineUp{};                           // Who stands in each slot, 0 for nobody.
    std::deque<platform::Ref<CutsceneDialogue>> _dialogues; // The oldest comes first.
    platform::Subject<PageCutscene*> _completed;
    platform::Signal _nameGiven;
    bool _waitInput = false;
    double _lastTouched = -1;
};
}
