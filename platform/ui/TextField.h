#pragma once

#include "platform/time/Subject.h"
#include "platform/ui/Control.h"

namespace platform
{
class Label;
class UiRect;
enum class Key : uint8_t;
struct TextInput;

// A text that the player writes, after a tap on it. What is still being put together, such as a
// Hangul syllable, shows at the caret but belongs to the text only when it is complete: so handlers
// may rewrite the text at any change without disturbing the writing.
//
// The label lies in an object that masks it, and is moved there to keep the caret in sight; the
// caret lies in the label.
class TextField final : public Control, public ClickHandler
{
public:
    TextField() { pressedScale = 1; }

    Watched<std::string> text{*this};
    int limit = 0; // In UTF-16 units. 0 sets no limit.
    bool isMultiline = false;
    bool staysOpen = false; // Stays open after the enter key, for the next text.
    Ref<Label> label;
    OptionalRef<Object> placeholder; // Shows while there is no text.
    OptionalRef<UiRect> caret;

    const Stream<std::string>& Changes() const { return _changes; }
    const Stream<TextField*>& Starts() const { return _starts; } // Comes before it takes the first letter.
    const Stream<TextField*>& Ends() const { return _ends; }
    // Comes with the enter key, before the end.
    const Stream<TextField*>& Submits() const { return _submits; }
    void SetQuietly(std::string_view newText); // Tells nobody of the change.

    // One field at a time is edited.
    void StartEdit();
    void EndEdit();
    bool IsEdited() const { return _isEdited; }
    // The caret stands before the character at that byte of the text.
    size_t CaretPlace() const { return _caret; }
    void SetCaretPlace(size_t byte);

    void OnCreated() override;
    void OnDisabled() override;
    void OnFrame() override;
    void OnPointerClick(const PointerEvent& event) override;

private:
    void SettingChanged() override;
    void TakeTyped();
    void TakeText(const TextInput& input);
    void TakeComposition(const std::string& composition);
    void PutBehind();
    bool IsComposing() const { return !_composition.empty() || _endsComposition; }
    std::string_view ShownComposition() const;
    void TakeKey(Key key);
    void TakeEnter();
    void Replace(size_t from, size_t to, std::string_view piece);
    size_t Before(size_t byte) const;
    size_t After(size_t byte) const;
    void Show();
    void ShowCaret();
    void Blink();

    Subject<std::string> _changes;
    Subject<TextField*> _starts;
    Subject<TextField*> _ends;
    Subject<TextField*> _submits;
    std::string _told;
    std::string _composition;
    std::string _behind; // Other text that came before the composition was complete.
    // The composition was taken away, and its text may follow in the same frame.
    bool _endsComposition = false;
    size_t _caret = 0;
    double _caretSince = 0; // The caret blinks from then on.
    Vec2 _slide;            // The place of the label in its window.
    bool _isEdited = false;
};
}
