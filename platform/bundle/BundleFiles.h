#pragma once

#include <functional>
#include <map>
#include <memory>
#include <stdexcept>
#include <string>
#include <string_view>
#include <typeindex>
#include <vector>

namespace platform
{
// The files of an open bundle, and what has been made of them. Whoever loads a resource by its path and
// finds none among the program's own asks here: so a bundle's templates find its sprites and clips.
// Paths are those of resources, letter case ignored; they never name a file of the device.
class BundleFiles
{
public:
    using Contents = std::map<std::string, std::string>;

    explicit BundleFiles(Contents contents);
    ~BundleFiles();
    BundleFiles(const BundleFiles&) = delete;
    BundleFiles& operator=(const BundleFiles&) = delete;

    // The one opened last that has the file; none if there is none, or if the program has it itself.
    static BundleFiles* Supplying(std::string_view path);

    const Contents& All() const { return _contents; }
    const std::string& Read(std::string_view path) const; // Throws if there is no such file.

    // What `make` gives for that file, made once and kept while the bundle is open.
    template <class T, class Make>
    std::shared_ptr<const T> Once(std::string_view path, Make make)
    {
        return std::static_pointer_cast<const T>(Once(typeid(T), path, make));
    }
    // For what must not outlast the bundle, whoever still holds it.
    void OnClose(std::function<void()> step) { _closingSteps.push_back(std::move(step)); }

private:
    using Made = std::shared_ptr<const void>;

    const Contents::value_type* Find(std::string_view path) const;
    Made Once(std::type_index type, std::string_view path, const std::function<Made()>& make);

    Contents _contents;
    // True for a file that one of the program's own hides. The disk is asked once.
    std::map<const std::string*, bool> _hidden;
    std::map<std::pair<std::type_index, const std::string*>, Made> _made; // Null while it is being made.
    std::vector<std::function<void()>> _closingSteps;
};
}
