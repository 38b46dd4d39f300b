/*
 * Reads template files into trees of `TemplateNode` and keeps them for sharing. `Share` looks for
 * a supplying bundle first, then in `keptTrees`, and reads the file only if neither has the tree.
 * For each object element `Begin` makes the node, copying the whole tree of a nested template, and
 * `Fill` then lays the element's own attributes and children over it. Reading is recursive: a
 * nested template goes through `Share` again with a `Reader` of its own, while the nesting depth
 * is counted across all of them.
 */
#include "platform/scene/template/TemplateTree.h"

#include "platform/bundle/BundleFiles.h"
#include "platform/data/Files.h"
#include "platform/data/Paths.h"
#include "platform/data/Text.h"
#include "platform/scene/template/ClassInfo.h"
#include "platform/scene/template/FromText.h"
#include "platform/scene/template/ObjectAttribute.h"

#include <pugixml.hpp>

#include <filesystem>
#include <set>

namespace platform
{
namespace
{
using pugi::xml_node;

constexpr char NEW_MARK = '+';

// A later setting replaces the earlier one of the same name in whole, parts included. This is how
// an outer template overrides a nested one.
void Put(std::vector<Setting>& settings, Setting setting)
{
    const auto old = std::ranges::find(settings, setting.name, &Setting::name);
    if (old == settings.end())
        settings.push_back(std::move(setting));
    else
        *old = std::move(setting);
}

// One more element around what is being read, also if it stands in a template that nests this one.
class Level
{
public:
    explicit Level(const Place& place)
    {
        constexpr int MOST = 100;
        if (_open == MOST)
            place.Fail("elements are nested too deeply");
        // Raised only after the check: when `Fail` throws, the destructor doesn't run, and a count
        // raised before would never go down again.
        ++_open;
    }
    ~Level() { --_open; }
    Level(const Level&) = delete;

private:
    static inline int _open = 0;
};

// Follows the path strictly from child to child: "Panel/Icon" needs a Panel directly below `node`
// and an Icon directly below that. If several children have the name, the next is tried when the
// rest of the path isn't found in the first. Objects written in the present file itself don't
// match.
TemplateNode* FindLaidUnder(TemplateNode& node, std::string_view path)
{
    const size_t slash = path.find('/');
    for (TemplateNode& child : node.children)
    {
        if (!child.isLaidUnder || child.name != path.substr(0, slash))
            continue;
        if (slash == path.npos)
            return &child;
        if (TemplateNode* found = FindLaidUnder(child, path.substr(slash + 1)))
            return found;
    }
    return nullptr;
}

// A node has at most one part for a class, so naming the class again changes the existing part,
// which keeps its first place. The reference holds only until another part is added.
TemplatePart& PartOf(TemplateNode& node, const ClassInfo& type, Place place)
{
    const auto part = std::ranges::find(node.parts, &type, &TemplatePart::type);
    return part != node.parts.end() ? *part : node.parts.emplace_back(TemplatePart{&type, {}, true, place});
}

bool SetField(TemplatePart& part, const Setting& setting)
{
    // A field of the class goes first, so a class with its own field `enabled` receives the value
    // there and the part's flag stays as it is.
    if (part.type->HasField(setting.name))
        Put(part.fields, setting);
    else if (setting.name == "enabled")
        part.isEnabled = setting.place.Guard([&] { return ValueOf<bool>(setting.text); });
    else
        return false;
    return true;
}

// `type` is the class of the element that says it; none for an Object or a Template.
bool Set(TemplateNode& node, const ClassInfo* type, const Setting& setting)
{
    // Without a class, the first part that accepts the setting takes it: `enabled` on a Template
    // with two behaviours switches only the first. Fields also win over `active` and the object
    // attributes below.
    for (TemplatePart& part : node.parts)
    {
        if ((!type || part.type == type) && SetField(part, setting))
            return true;
    }
    if (setting.name == "active")
        node.isActive = setting.place.Guard([&] { return ValueOf<bool>(setting.text); });
    else if (ObjectAttribute::Exists(setting.name))
        Put(node.attributes, setting);
    else
        return false;
    return true;
}

// Turns one file into a tree.
class Reader
{
public:
    // `file` must outlive the tree too, since its places point to the string.
    Reader(const std::string& file, std::string text) : _file(file), _text(std::move(text)) {}

    TemplateNode Read()
    {
        constexpr unsigned OPTIONS = pugi::parse_default | pugi::parse_trim_pcdata;
        pugi::xml_document document;
        // `load_buffer` parses a copy, so `_text` stays unchanged and the parser's offsets can be
        // used to count its lines.
        const auto result = document.load_buffer(_text.data(), _text.size(), OPTIONS, pugi::encoding_utf8);
        if (!result)
            PlaceAt(result.offset).Fail(result.description());

        const xml_node element = document.document_element();
        TemplateNode root = Begin(element);
        // Also replaces the name that came with a nested template at the root: PopupSimple.xml
        // gives PopupSimple.
        if (!element.attribute("name"))
            root.name = std::filesystem::path(_file).stem();
        Fill(element, root);
        return root;
    }

private:
    Place PlaceAt(std::ptrdiff_t offset) const
    {
        const auto end = _text.begin() + std::clamp<std::ptrdiff_t>(offset, 0, std::ssize(_text));
        return {&_file, 1 + static_cast<int>(std::count(_text.begin(), end, '\n'))};
    }
    Place PlaceOf(const xml_node& element) const { return PlaceAt(element.offset_debug()); }

    static bool IsTemplate(const xml_node& element) { return element.name() == std::string_view("Template"); }
    // True if the element has no class of its own.
    static bool IsObject(const xml_node& element)
    {
        return IsTemplate(element) || element.name() == std::string_view("Object");
    }
    // Its class; none for an Object, a Template or a field.
    const ClassInfo* ClassOf(const xml_node& element) const
    {
        return PlaceOf(element).Guard([&] { return ClassInfo::Named(element.name()); });
    }

    Setting SettingOf(const xml_node& element) const
    {
        const Place place = PlaceOf(element);
        // `SettingOf` and `SettingsIn` call each other for each element inside, so the depth is
        // limited here as well.
        const Level level(place);
        return {element.name(), element.child_value(), SettingsIn(element), place};
    }

    std::vector<Setting> SettingsIn(const xml_node& element) const
    {
        // Attributes and child elements end up alike, attributes first. Equal names are all kept,
        // because a list consists of several items of one name.
        std::vector<Setting> settings;
        for (const pugi::xml_attribute& attribute : element.attributes())
            settings.push_back({attribute.name(), attribute.value(), {}, PlaceOf(element)});
        for (const xml_node& child : element.children())
        {
            if (child.type() == pugi::node_element)
                settings.push_back(SettingOf(child));
        }
        return settings;
    }

    // A few templates that nest each other several times could stand for any number of objects.
    void Count(const Place& place)
    {
        constexpr int MOST_OBJECTS = 100'000;
        // Counts the finished tree of one file, with what it nests: a Template of three objects
        // adds one in `Begin` and two in `LayUnder`.
        if (++_objects > MOST_OBJECTS)
            place.Fail("there are too many objects");
    }

    // Marks what lies below a template that is nested: the elements around it may change it.
    void LayUnder(TemplateNode& node)
    {
        const Level level(node.place);
        for (TemplateNode& child : node.children)
        {
            Count(child.place);
            child.isLaidUnder = true;
            LayUnder(child);
        }
    }

    // The object that an element makes, before the element's own attributes and children.
    TemplateNode Begin(const xml_node& element)
    {
        const Place place = PlaceOf(element);
        Count(place);
        TemplateNode node;
        if (IsTemplate(element))
        {
            const std::string path = element.attribute("src").value();
            if (!TemplateExists(path))
                place.Fail("there is no template " + path);
            // Copies the tree, because the shared one serves others and the elements here are
            // going to change this one. `Guard` adds this element's line if the template turns out
            // to contain itself.
            node = place.Guard([&] { return *TemplateNode::Share(path); });
            node.isNested = true;
            LayUnder(node);
        }
        if (const pugi::xml_attribute name = element.attribute("name"))
            node.name = name.value();
        // Messages about the node now name this element instead of the root of the nested file;
        // the nodes below keep their own places.
        node.place = place;
        return node;
    }

    void Fill(const xml_node& element, TemplateNode& node)
    {
        const Level level(node.place);
        const ClassInfo* type = ClassOf(element);
        // The part must exist before the attributes are read, since `Set` looks for their fields
        // in the parts of the node.
        if (type)
            PartOf(node, *type, PlaceOf(element));
        else if (!IsObject(element))
            PlaceOf(element).Fail("there is no class " + std::string(element.name()));

        for (const pugi::xml_attribute& attribute : element.attributes())
        {
            const std::string name = attribute.name();
            // `name` and `src` have been used before; on other elements than a Template, `src` is
            // an ordinary setting.
            const bool isDone = name == "name" || (name == "src" && IsTemplate(element));
            if (!isDone && !Set(node, type, {name, attribute.value(), {}, PlaceOf(element)}))
                PlaceOf(element).Fail(std::string(element.name()) + " has no field or attribute " + name);
        }
        for (const xml_node& child : element.children())
        {
            if (child.type() == pugi::node_element)
                Add(child, node, type);
        }
    }

    // An element inside that of the node, which is of the class `around` or of none.
    void Add(const xml_node& element, TemplateNode& node, const ClassInfo* around)
    {
        // A class element with a name is a child object, one without is a behaviour of this node,
        // and what names no class must be a field or attribute. A class therefore hides a field of
        // the same name.
        const ClassInfo* type = ClassOf(element);
        if (IsObject(element) || (type && element.attribute("name")))
            AddObject(element, node);
        else if (type)
            AddBehaviour(element, node, *type);
        else if (!Set(node, around, SettingOf(element)))
            PlaceOf(element).Fail("there is no class or field " + std::string(element.name()));
    }

    void AddBehaviour(const xml_node& element, TemplateNode& node, const ClassInfo& type) const
    {
        TemplatePart& part = PartOf(node, type, PlaceOf(element));
        for (const Setting& setting : SettingsIn(element))
        {
            // Only fields and `enabled` are accepted here; `active` and object attributes belong
            // on the element of the object.
            if (!SetField(part, setting))
                setting.place.Fail(type.Name() + " has no field " + setting.name);
        }
    }

    void AddObject(const xml_node& element, TemplateNode& node)
    {
        const std::string path = element.attribute("name").value();
        if (path.empty() && !IsTemplate(element))
            PlaceOf(element).Fail("an object needs a name");
        // An existing object of a nested template is changed in place. A Template element is never
        // matched this way: it adds an object each time.
        if (TemplateNode* known = IsTemplate(element) ? nullptr : FindLaidUnder(node, path))
            return Fill(element, *known);

        const size_t slash = path.rfind('/');
        // The part before the last slash must lead to an object from a nested template; without a
        // slash the new object goes directly below `node`.
        TemplateNode* parent = slash == path.npos ? &node : FindLaidUnder(node, path.substr(0, slash));
        if (!parent)
            PlaceOf(element).Fail("there is no object " + path.substr(0, slash));

        const std::string name = path.substr(slash + 1);
        const bool isMarked = name.starts_with(NEW_MARK);
        // Without this, a misspelled name below a nested template would silently add an object
        // instead of changing the one that was meant.
        if (!isMarked && !IsTemplate(element) && (parent->isNested || parent->isLaidUnder))
            PlaceOf(element).Fail("there is no " + name + " to change; a new one is written " + NEW_MARK +
                                  name);
        // The reference stays valid during `Fill`, which adds only below `added` and not to the
        // vector that holds it.
        TemplateNode& added = parent->children.emplace_back(Begin(element));
        // Leaves the bare name: "Panel/+Icon" loses 5 + 1 + 1 characters and becomes Icon. Without
        // a slash, `npos + 1` wraps to 0, so "+Icon" loses one, and a Template without a name
        // keeps the one it brought.
        added.name.erase(0, slash + 1 + isMarked);
        Fill(element, added);
    }

    const std::string& _file;
    std::string _text;
    int _objects = 0;
};

// `source` is the file as it is called in the sources; it is kept for all places that name it.
std::shared_ptr<const TemplateNode> ReadTree(const std::string& source, std::string text)
{
    // Adding to a `std::set` doesn't move its strings, so the pointers in older places stay valid.
    static std::set<std::string> names;
    return std::make_shared<TemplateNode>(Reader(*names.insert(source).first, std::move(text)).Read());
}

std::string FileOf(std::string_view path)
{
    return std::string(path) + ".xml";
}

// One of the program's own templates.
struct KeptTree
{
    std::shared_ptr<const TemplateNode> tree; // Null while it is being read.
    int lastScene = 0;                        // The last scene that needed it.
};

// Keyed by path in small letters.
std::unordered_map<std::string, KeptTree> keptTrees;
int scene = 0;
}

std::shared_ptr<const TemplateNode> TemplateNode::Share(BundleFiles& bundle, std::string_view path)
{
    const std::string file = FileOf(path);
    // Isn't entered in `keptTrees`, so `ForgetOldTemplates` doesn't concern it.
    return bundle.Once<TemplateNode>(file, [&] { return ReadTree(file, bundle.Read(file)); });
}

std::shared_ptr<const TemplateNode> TemplateNode::Share(std::string_view path)
{
    // Asked before the kept trees, so that a bundle takes effect even if the program's own
    // template has already been read.
    if (BundleFiles* bundle = BundleFiles::Supplying(FileOf(path)))
        return Share(*bundle, path);

    const std::string key = ToLower(path);
    const auto [entry, isNew] = keptTrees.try_emplace(key);
    entry->second.lastScene = scene;
    // Nested templates add entries while this one is read. That may invalidate the iterator, but
    // not a reference to the element, so only `tree` and `key` are used from here on.
    std::shared_ptr<const TemplateNode>& tree = entry->second.tree;
    if (tree)
        return tree;
    // An entry that is old but still null is being read further up the call stack. This is no
    // `TemplateError`, so the `Guard` in `Begin` can put file and line before it.
    if (!isNew)
        throw std::runtime_error("template " + key + " contains itself");

    try
    {
        const std::optional<std::string> file = Paths::FindResource(FileOf(path));
        if (!file)
            throw TemplateError("there is no template resources/" + FileOf(path));
        // Puts "resources" in place of the actual folder, so messages don't depend on where the
        // program lies.
        tree = ReadTree("resources" + file->substr(Paths::Resources().size()), Files::ReadExisting(*file));
        return tree;
    }
    catch (...)
    {
        // An entry left here with a null tree would make the next request report that the template
        // contains itself.
        keptTrees.erase(key);
        throw;
    }
}

void ForgetOldTemplates()
{
    constexpr int SCENES = 10;
    ++scene;
    // A template last needed in scene 5 is still kept in scene 15 and goes in scene 16. Trees that
    // nest it hold copies, and whoever shares the pointer keeps the tree, so neither is affected.
    std::erase_if(keptTrees, [](const auto& kept) { return kept.second.lastScene < scene - SCENES; });
}

bool TemplateExists(std::string_view path)
{
    // Looks only for the file and doesn't read it, so a faulty template exists too.
    return Paths::FindResource(FileOf(path)) || BundleFiles::Supplying(FileOf(path));
}
}
