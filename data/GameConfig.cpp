/*
 * Loads the touch polygons of the town and the mall from two plist files and looks them up by
 * picture name. GameConfig passes the loading on to HitRangeConfigData, which runs `load` once for
 * each file. `load` first tries the quick reader for one exact text form and falls back to the XML
 * parser when anything differs. Lookups copy the polygon out, so callers don't hold on to the
 * maps.
 */
#include "data/GameConfig.h"

#include <charconv>
#include <cstdlib>

#include "data/XmlText.h"
#include "engine/core/Log.h"
#include "engine/core/Singleton.h"
#include "engine/device/Files.h"

using tinyxml2::XMLElement;

namespace {

// Coordinates are whole numbers of 16 bits; a fraction is dropped.
float coordinateOf(const XMLElement* real) {
    // "12.7" gives 12, and a text without leading digits gives 0.
    return static_cast<int16_t>(std::atoi(textOf(real)));
}

std::vector<engine::Point> pointsOf(const XMLElement* array) {
    std::vector<engine::Point> points;
    for (auto* dict = array->FirstChildElement("dict"); dict; dict = dict->NextSiblingElement("dict")) {
        // The keys' names are not looked at: the first real is x and the next one y.
        const XMLElement* x = dict->FirstChildElement("real");
        const XMLElement* y = x ? x->NextSiblingElement("real") : nullptr;
        points.push_back({coordinateOf(x), coordinateOf(y)});
    }
    return points;
}

// Reads a list in the form that tools/hitranges writes, which takes a tenth of
// the time of XML. False for any other.
bool readOwn(std::string_view text, HitRangeConfigData::Polygons& polygons) {
    // Removes `expected` from the front if it stands there, so `text` is the part not yet read.
    // The view is this function's own copy; the caller's text stays whole for the XML parser.
    const auto take = [&text](std::string_view expected) {
        const bool isNext = text.starts_with(expected);
        if (isNext) text.remove_prefix(expected.size());
        return isNext;
    };
    // Only digits with an optional minus that fit 16 bits pass. For "12.5" it takes 12, then the
    // next `take` meets ".5" and the file goes to the XML parser.
    const auto takeNumber = [&text](float& coordinate) {
        int16_t number = 0;
        const auto [end, problem] = std::from_chars(text.data(), text.data() + text.size(), number);
        text.remove_prefix(static_cast<size_t>(end - text.data()));
        coordinate = number;
        return problem == std::errc();
    };
    if (!take("<?xml version=\"1.0\" encoding=\"UTF-8\"?>\n<plist version=\"1.0\">\n<dict>\n")) return false;
    while (take("<key>")) {
        // Stops at "&" too: an escaped character needs real XML decoding, so the `take` after it
        // fails.
        const std::string_view name = text.substr(0, text.find_first_of("<&"));
        text.remove_prefix(name.size());
        if (!take("</key><array>")) return false;
        std::vector<engine::Point> points;
        while (take("<dict><key>x</key><real>")) {
            engine::Point& point = points.emplace_back();
            if (!takeNumber(point.x) || !take("</real><key>y</key><real>") || !takeNumber(point.y) ||
                !take("</real></dict>")) {
                return false;
            }
        }
        if (!take("</array>\n")) return false;
        polygons.emplace(name, std::move(points));
    }
    // Anything left over means another form, although polygons may already be stored by now.
    return text == "</dict>\n</plist>\n";
}

// The list has keys and arrays: the first key belongs to the first array, the second to the second, and so on.
bool load(const char* name, HitRangeConfigData::Polygons& polygons) {
    polygons.clear();
    const auto text = engine::Files::get().read(name);
    if (!text) {
        engine::log("can not read xml file");
        return false;
    }
    if (readOwn(*text, polygons)) return true;
    // Drops what the quick reader stored before it gave up; emplace would otherwise keep those
    // entries.
    polygons.clear();
    tinyxml2::XMLDocument document;
    document.Parse(text->data(), text->size());
    const XMLElement* plist = document.FirstChildElement("plist");
    const XMLElement* dict = plist ? plist->FirstChildElement("dict") : nullptr;
    if (!dict) return false;

    const XMLElement* key = dict->FirstChildElement("key");
    const XMLElement* array = dict->FirstChildElement("array");
    // A text may stand before the arrays. The first key then belongs to it.
    if (key && dict->FirstChildElement("string")) key = key->NextSiblingElement("key");
    for (; key; key = key->NextSiblingElement("key")) {
        // A key without an array left gets an empty polygon. When a name comes twice the first one
        // stays, but the second still uses up its array, which keeps later pairs in step.
        polygons.emplace(textOf(key), array ? pointsOf(array) : std::vector<engine::Point>());
        if (array) array = array->NextSiblingElement("array");
    }
    return true;
}

void find(const HitRangeConfigData::Polygons& polygons, const std::string& name,
          std::vector<engine::Point>& points) {
    const auto found = polygons.find(name);
    points = found == polygons.end() ? std::vector<engine::Point>() : found->second;
}

}  // namespace

bool HitRangeConfigData::loadConfig() {
    // Held in variables because && on the calls themselves would skip the mall when the town
    // fails.
    const bool town = load("Table/HitRanges.plist", town_);
    const bool mall = load("Table/MallHitRanges.plist", mall_);
    return town && mall;
}

GameConfig* GameConfig::getInstance() {
    return singleton<GameConfig>();
}

void GameConfig::getHitRange(const std::string& name, std::vector<engine::Point>& points) const {
    find(hitRanges_.town(), name, points);
}

void GameConfig::getMallHitRange(const std::string& name, std::vector<engine::Point>& points) const {
    find(hitRanges_.mall(), name, points);
}
