#pragma once

#include "platform/scene/Behaviour.h"

namespace standin
{
// The game has no choice of language: it speaks the phone's. This is the phone's own panel for it. The menu
// key shows and hides it, and the phone keeps what is chosen.
class LanguagePanel final : public platform::Behaviour
{
public:
    // Sets the phone to the language that was chosen last, and listens for the key. It is called before
    // the game starts.
    static void Install();

    void OnCreated() override;

private:
    void OnEnglish() { Choose("English"); }
    void OnKorean() { Choose("Korean"); }
    void Choose(const std::string& language);

    platform::Ref<platform::Object> IMG_English;
    platform::Ref<platform::Object> IMG_Korean;
};
}
