#pragma once

#include <type_traits>
#include <typeinfo>
#include <utility>

namespace platform
{
// Whatever a Ref can point at. A Ref reads as none from the moment the life has ended,
// also while the memory still waits to be freed.
class Mortal
{
public:
    Mortal() = default;
    Mortal(const Mortal&) = delete;
    Mortal& operator=(const Mortal&) = delete;
    virtual ~Mortal();

    bool IsAlive() const { return !_ended; }

protected:
    void EndLife();

private:
    template <class>
    friend class Ref;

    struct Life
    {
        int refs = 0;
        bool alive = true;
    };

    Life* ShareLife() const;
    [[noreturn]] static void FailAsNone(const std::type_info& pointer);

    mutable Life* _life = nullptr; // Made with the first Ref.
    bool _ended = false;
};

// A reference that knows when its target has been destroyed. Following one that reads as none
// throws std::logic_error. For the main thread only.
template <class T>
class Ref
{
public:
    Ref() = default;
    Ref(std::nullptr_t) {}
    Ref(T* target) : _target(target), _life(target ? Share(target) : nullptr) { Hold(); }
    Ref(const Ref& other) : _target(other._target), _life(other._life) { Hold(); }
    Ref(Ref&& other) noexcept
        : _target(std::exchange(other._target, nullptr)), _life(std::exchange(other._life, nullptr))
    {
    }
    template <class U, class = std::enable_if_t<std::is_convertible_v<U*, T*>>>
    Ref(const Ref<U>& other) : Ref(static_cast<T*>(other.Get()))
    {
    }
    ~Ref() { Release(); }

    Ref& operator=(Ref other) noexcept
    {
        std::swap(_target, other._target);
        std::swap(_life, other._life);
        return *this;
    }

    T* Get() const { return _life && _life->alive ? _target : nullptr; }
    T* operator->() const
    {
        if (!_life || !_life->alive)
            Mortal::FailAsNone(typeid(T*));
        return _target;
    }
    T& operator*() const { return *operator->(); }
    explicit operator bool() const { return Get() != nullptr; }
    bool operator==(const Ref& other) const { return Get() == other.Get(); }
    bool operator==(const T* other) const { return Get() == other; }

private:
    static Mortal::Life* Share(const Mortal* target) { return target->ShareLife(); }
    void Hold()
    {
        if (_life)
            ++_life->refs;
    }
    void Release()
    {
        if (_life && --_life->refs == 0)
            delete _life;
        _life = nullptr;
    }

    T* _target = nullptr;
    Mortal::Life* _life = nullptr;
};

// A Ref whose target may be missing from a template.
template <class T>
class OptionalRef : public Ref<T>
{
public:
    using Ref<T>::Ref;
    OptionalRef(Ref<T> ref) : Ref<T>(std::move(ref)) {}
};

// A callback that may come after its owner has gone, and then does nothing:
//
//     Server::Instance().coupon(WhileAlive(this, [this](bool success) { ShowResult(success); }), code);
template <class Owner, class Call>
auto WhileAlive(Owner* owner, Call call)
{
    return [owner = Ref<Owner>(owner), call = std::move(call)]<class... Args>(Args&&... args)
    {
        if (owner)
            call(std::forward<Args>(args)...);
    };
}
}
