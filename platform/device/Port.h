#pragma once

#include <memory>
#include <string>
#include <type_traits>
#include <typeinfo>
#include <utility>
#include <vector>

namespace platform
{
// All ports of the program.
class Ports
{
public:
    // The names of those that nobody answers. The program doesn't start while there is one.
    static std::vector<std::string> Unanswered();
    // Takes back whatever was put in with Use.
    static void Reset();

private:
    template <class T>
    friend class Port;

    struct Entry
    {
        const std::type_info& type;
        bool (*isAnswered)();
        void (*reset)();
    };
    static std::vector<Entry>& All();
    static bool Add(const Entry& entry);
    [[noreturn]] static void ThrowUnanswered(const std::type_info& type);
};

// What a floor asks of one above it, or the platform of the device. The caller owns the port:
//
//     class TextPort : public Port<TextPort> { public: virtual std::string Text(std::string_view key) = 0; };
//     TextPort::Current().Text("TEXT_OK");
//
// and whoever can answer says so in a source file of his own, with ANSWERS(TextPort, LocaleTexts).
// A port's own methods answer only where "there is nothing" is the truth, as in a test of a lower floor;
// all others are pure, and asking them while nobody answers throws.
template <class T>
class Port
{
public:
    virtual ~Port() = default;

    static T& Current()
    {
        (void)IS_LISTED;
        if (!Slot())
            Slot() = MakeAnswers();
        return *Slot();
    }
    // For those who put their own answers around them.
    static std::shared_ptr<T> Share()
    {
        Current();
        return Slot();
    }
    // Tests and other devices put their own answers in. None brings the program's back.
    static void Use(std::shared_ptr<T> answers) { Slot() = std::move(answers); }

    template <class Answers>
    static bool AnswerWith()
    {
        _make = []() -> std::shared_ptr<T> { return std::make_shared<Answers>(); };
        return true;
    }

private:
    static std::shared_ptr<T>& Slot()
    {
        static std::shared_ptr<T> answers;
        return answers;
    }
    static std::shared_ptr<T> MakeAnswers()
    {
        if (_make)
            return _make();
        if constexpr (std::is_abstract_v<T>)
            Ports::ThrowUnanswered(typeid(T));
        else
            return std::make_shared<T>();
    }

    static inline constinit std::shared_ptr<T> (*_make)() = nullptr;
    static inline const bool IS_LISTED =
        Ports::Add({typeid(T), [] { return _make || Slot(); }, [] { Slot() = nullptr; }});
};
}

#define ANSWERS(PortClass, Answers)                                                                          \
    [[maybe_unused]] static const bool ANSWERS_##PortClass = PortClass::AnswerWith<Answers>();
