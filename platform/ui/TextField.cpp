/*
 * Edits a UTF-8 text with a caret counted in bytes. In each frame of an edit, OnFrame passes what
 * was typed through TakeText and TakeKey to Replace, which changes the text, shows it and tells
 * listeners. The unfinished composition and what waits behind it are kept apart from the text
 * until they are complete or the edit ends. Handlers run in the midst of this and may end the
 * edit, so the steps after them ask _isEdited again. _told mirrors text, so that SettingChanged
 * can tell changes from outside from the field's own.
 */
#include "platform/ui/TextField.h"

#include "platform/data/Text.h"
#include "platform/draw/text/TextMarkup.h"
#include "platform/input/Input.h"
#include "platform/scene/template/Fields.h"
#include "platform/time/Time.h"
#include "platform/ui/Label.h"
#include "platform/ui/Pointers.h"

#include <unicode/utf8.h>

namespace platform
{
FIELDS(TextField, text, limit, isMultiline, staysOpen, label, placeholder, caret)

namespace
{
Ref<TextField> edited;

bool ContinuesCharacter(char byte)
{
    // In UTF-8 the later bytes of a character have the form 10xxxxxx: "é" is C3 A9, and only A9
    // passes.
    return (byte & 0xC0) == 0x80;
}

// What keys go past and take away together with the character before it.
bool BelongsToLast(std::string_view text, size_t byte)
{
    if (ContinuesCharacter(text[byte]))
        return true;
    UChar32 character = 0;
    U8_NEXT_OR_FFFD(text.data(), byte, text.size(), character);
    return IsNeverSeen(static_cast<char32_t>(character));
}

// What keys give by themselves, without anything being put together.
bool IsPlain(std::string_view text)
{
    return std::ranges::all_of(text, [](char byte) { return static_cast<unsigned char>(byte) < 0x80; });
}

// Keeps as much of the beginning as fits, in whole characters.
std::string_view Shortened(std::string_view piece, size_t units)
{
    // Drops one whole character at a time. An "a" with an emoji of two units after it has 3, so a
    // room of 2 leaves just the "a". An empty piece has 0 units and never enters the loop.
    while (Utf16Length(piece) > units)
    {
        size_t last = piece.size() - 1;
        while (last > 0 && ContinuesCharacter(piece[last]))
            --last;
        piece = piece.substr(0, last);
    }
    return piece;
}
}

void TextField::OnCreated()
{
    Control::OnCreated();
    label->style.Change(
        [this](TextStyle& style)
        {
            style.tags = false;
            style.wraps = isMultiline;
        });
    if (caret)
        caret->SetAnchors({0, 0});
    SetQuietly(*text);
    Blink();
}

void TextField::OnDisabled()
{
    Control::OnDisabled();
    EndEdit();
}

// ---- The text

// Where a handler has rewritten the text, the caret stays before what follows it.
void TextField::SetQuietly(std::string_view newText)
{
    const std::string_view following = std::string_view(_told).substr(std::min(_caret, _told.size()));
    // If "ab|cd" is rewritten as "aXbcd", the text still ends with "cd" and the caret goes to 5 -
    // 2 = 3. With the caret at the end nothing follows, so it goes to the new end.
    const size_t caretPlace =
        newText.ends_with(following) ? newText.size() - following.size() : std::min(_caret, newText.size());
    _told = newText;
    text = _told;
    SetCaretPlace(caretPlace);
}

void TextField::SettingChanged()
{
    Control::SettingChanged();
    if (!WasCreated() || text == _told)
        return;
    SetQuietly(std::string(*text));
    _changes.Send(_told);
}

void TextField::Replace(size_t from, size_t to, std::string_view piece)
{
    std::string changed = *text;
    changed.erase(from, to - from);
    // Only the new piece is cut, never what is there: with a limit of 5 and "abcd" in the field,
    // "xyz" adds just "x". A text already over the limit leaves room 0, not a negative number.
    if (limit > 0)
        piece =
            Shortened(piece, static_cast<size_t>(std::max<int64_t>(0, limit - std::ssize(ToUtf16(changed)))));
    changed.insert(from, piece);
    // Set before text, so that SettingChanged finds both equal and leaves the caret and the
    // sending to this method.
    _told = changed;
    _caret = from + piece.size();
    if (text == changed)
        return;
    text = changed;
    Show();
    _changes.Send(changed);
}

size_t TextField::Before(size_t byte) const
{
    // Goes back one byte at least, then on while it stands inside a character or on one that is
    // never seen. From behind "é" it passes A9 and stops at C3.
    while (byte > 0 && BelongsToLast(*text, --byte))
        ;
    return byte;
}

size_t TextField::After(size_t byte) const
{
    while (byte < text->size() && ++byte < text->size() && BelongsToLast(*text, byte))
        ;
    return byte;
}

void TextField::SetCaretPlace(size_t byte)
{
    _caret = std::min(byte, text->size());
    // A byte within a character goes back to its beginning: 1 in "é" becomes 0.
    while (_caret < text->size() && ContinuesCharacter((*text)[_caret]))
        --_caret;
    _caretSince = Time::UnscaledNow();
    Show();
}

// ---- Editing

void TextField::StartEdit()
{
    if (_isEdited || !IsUsable())
        return;
    // The other field must end first: its EndEdit clears edited and stops the text input, which
    // would undo what is set below.
    if (edited)
        edited->EndEdit();
    _starts.Send(this);
    if (!IsUsable()) // A handler may have hidden it.
        return;
    _isEdited = true;
    edited = this;
    Input::StartText();
    SetCaretPlace(text->size());
}

// An unfinished syllable is kept as it stands.
void TextField::EndEdit()
{
    if (!_isEdited)
        return;
    // Both are emptied before Replace, whose Show would else draw the composition a second time
    // beside the text that now holds it.
    if (const std::string rest = std::exchange(_composition, {}) + std::exchange(_behind, {}); !rest.empty())
        Replace(_caret, _caret, rest);
    _endsComposition = false;
    _isEdited = false;
    edited = nullptr;
    Input::StopText();
    Show();
    Blink();
    _ends.Send(this);
}

void TextField::OnPointerClick(const PointerEvent& event)
{
    if (!IsUsable())
        return;
    StartEdit();
    // The label also holds the composition, so during one its bytes aren't those of the text, and
    // the caret stays.
    if (!_isEdited || !_composition.empty())
        return;
    const Rect area = label->GetRect().Area();
    SetCaretPlace(label->Block().ByteAt(event.PlaceIn(label->GetObject()) - Vec2{area.x, area.y}));
}

void TextField::OnFrame()
{
    if (!_isEdited)
        return;
    const PointerEvent* press = Pointers::Current().NewPress();
    if (press && !(press->pressed && press->pressed->IsInside(GetObject())))
        return EndEdit();
    TakeTyped();
    if (_isEdited)
        Blink();
}

// Some systems tell the key that completes a syllable before the syllable: what is typed during a composition
// belongs behind it. A key then counts only if the frame also brings the completed text; else it was for the
// composition itself.
void TextField::TakeTyped()
{
    std::vector<Key> keys;
    // Works on a copy, since handlers run within the loop and may start or stop the text input.
    for (const TextInput& input : std::vector<TextInput>(Input::Typed()))
    {
        if (input.key == Key::NONE)
            TakeText(input);
        else
            keys.push_back(input.key);
        // Keys wait while a composition is open. If Enter comes before the completed "한" in one
        // frame, the text goes in first and then Enter counts; if no text follows, the list is
        // dropped with the key.
        if (IsComposing())
            continue;
        for (const Key key : std::exchange(keys, {}))
            TakeKey(key);
    }
    if (std::exchange(_endsComposition, false))
        PutBehind();
}

void TextField::TakeText(const TextInput& input)
{
    if (!_isEdited) // A handler has ended it.
        return;
    // Completed text equals the composition or has characters beyond ASCII. With "한" open, a "."
    // is neither and waits in _behind; when "한" comes, the text becomes "한.".
    const bool completes = input.text == _composition || !IsPlain(input.text);
    if (input.isComposition)
        TakeComposition(input.text);
    else if (IsComposing() && !completes)
        _behind += input.text;
    else
    {
        _composition.clear();
        _endsComposition = false;
        Replace(_caret, _caret, input.text);
        PutBehind();
    }
    _caretSince = Time::UnscaledNow();
    Show();
}

void TextField::TakeComposition(const std::string& composition)
{
    // Must be asked before _composition is replaced, as IsComposing looks at the old one.
    _endsComposition = composition.empty() && IsComposing();
    // A new composition begins after what still waits, so that goes into the text first.
    if (_composition.empty() && !composition.empty())
        PutBehind();
    _composition = composition;
}

void TextField::PutBehind()
{
    if (const std::string waiting = std::exchange(_behind, {}); _isEdited && !waiting.empty())
        Replace(_caret, _caret, waiting);
}

void TextField::TakeKey(Key key)
{
    if (!_isEdited)
        return;
    switch (key)
    {
    case Key::BACKSPACE:
        return Replace(Before(_caret), _caret, "");
    case Key::DELETE:
        return Replace(_caret, After(_caret), "");
    case Key::LEFT:
        return SetCaretPlace(Before(_caret));
    case Key::RIGHT:
        return SetCaretPlace(After(_caret));
    case Key::HOME:
        return SetCaretPlace(0);
    case Key::END:
        return SetCaretPlace(text->size());
    case Key::ENTER:
        return TakeEnter();
    default:
        return;
    }
}

void TextField::TakeEnter()
{
    if (!Input::WasPressed(Key::ENTER)) // A key held long counts once.
        return;
    if (isMultiline)
        return Replace(_caret, _caret, "\n");
    _submits.Send(this);
    // If a handler has already ended the edit, EndEdit returns at once and _ends isn't sent again.
    if (!staysOpen)
        EndEdit();
}

// ---- The look

// No more than what will fit when it is complete.
std::string_view TextField::ShownComposition() const
{
    const int64_t room = limit - std::ssize(ToUtf16(*text));
    return limit > 0 ? Shortened(_composition, static_cast<size_t>(std::max<int64_t>(0, room)))
                     : _composition;
}

void TextField::Show()
{
    if (!label)
        return; // A handler has destroyed it all.
    std::string shown = *text;
    // The composition goes into a copy, so the text stays as it is, yet the placeholder hides from
    // its first letter.
    shown.insert(std::min(_caret, shown.size()), ShownComposition());
    if (placeholder)
        placeholder->SetActive(shown.empty());
    label->text = shown;
    ShowCaret();
}

// What is too long for the window slides in it.
void TextField::ShowCaret()
{
    UiRect& rect = label->GetRect();
    const UiRect* window = rect.GetObject().Parent() ? UiRect::Of(*rect.GetObject().Parent()) : nullptr;
    if (!window)
        return;
    const Vec2 room = window->Size();
    const Vec2 needed =
        isMultiline ? Vec2{0, label->PreferredHeight(room.x)} : Vec2{label->PreferredWidth(), 0};
    const Vec2 hidden{std::max(0.f, needed.x - room.x), std::max(0.f, needed.y - room.y)};
    // Gives the label its new size at the old place first, because the caret's place is read from
    // its block next. The second call then moves it.
    rect.SetOffsets(_slide, _slide + hidden);

    // Outside an edit the first place is used, so the beginning of the text slides back into
    // sight.
    const Rect place = label->Block().Caret(_isEdited ? _caret + ShownComposition().size() : 0);
    // Moves only as far as the caret needs. With a room of 200, 60 hidden and the caret from 250
    // to 251, a slide of 0 becomes 200 - 251 = -51, within the allowed -60 to 0. The inner maximum
    // keeps the bounds in order for a caret larger than the window.
    const auto slide = [](float now, float from, float to, float most, float side)
    { return std::clamp(std::clamp(now, -from, std::max(-from, side - to)), -most, 0.f); };
    _slide = {slide(_slide.x, place.x, place.Right(), hidden.x, room.x),
              slide(_slide.y, place.y, place.Top(), hidden.y, room.y)};
    rect.SetOffsets(_slide, _slide + hidden);
    if (!caret)
        return;
    caret->SetAnchoredPosition(Vec2{place.x, place.y} + Vec2{0, place.height / 2});
    caret->SetSize(1, place.height);
}

void TextField::Blink()
{
    const double since = Time::UnscaledNow() - _caretSince;
    // Shown for the first 0.6 of each second since _caretSince, which typing and moving reset, so
    // the caret is in sight right after both.
    const bool isShown = _isEdited && std::fmod(since, 1.0) < 0.6;
    if (caret && caret->GetObject().IsActiveSelf() != isShown)
        caret->GetObject().SetActive(isShown);
}
}
