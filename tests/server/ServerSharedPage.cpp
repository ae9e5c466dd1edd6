/*
 * Builds the small web page that a shared link opens: a title, perhaps a picture, and a line of
 * text. Words come from the text table, chosen by the link or else by the row of the share.
 */
#include "server/ServerSharedPage.h"

#include "engine/base/Text.h"
#include "tables/MainTables.h"
#include "tables/TextTables.h"

static std::string Words(std::string_view textId) {
    const auto row = NTableManager::GetStringByID(textId);
    // An id without a text is shown as it is, which also lets plain English pass through.
    return row ? std::string(row->Value) : std::string(textId);
}

static std::string Escaped(std::string text) {  // it comes from the link
    // The & goes first; otherwise "<" would become "&lt;" and then "&amp;lt;".
    for (const auto& [sign, code] : {std::pair("&", "&amp;"), {"<", "&lt;"}, {">", "&gt;"}, {"\"", "&quot;"}})
        text = Replaced(std::move(text), sign, code);
    return text;
}

std::string SharedPage(const std::string& shareId, const std::function<std::string(const char*)>& told) {
    const auto row = NTableManager::GetShareByID(shareId);
    const auto words = [&told](const char* name, std::string_view usual) {
        const auto own = NTableManager::GetStringByID(told(name));
        return own ? std::string(own->Value) : Words(usual);
    };
    const std::string title = Escaped(words("title", row ? row->Title : "Dwellwick"));
    const std::string text = words("desc", row ? row->Desc : "Come and visit me!");
    const std::string picture = Escaped(UrlEscaped(told("image")));
    std::string page = "<!doctype html><html><head><meta charset=\"utf-8\"><title>" + title +
                       "</title></head><body style=\"font-family:sans-serif;text-align:center\"><h1>" + title + "</h1>";
    if (!picture.empty()) page += "<img width=\"600\" src=\"/share/picture/" + picture + "\">";
    // The key is filled in before escaping, so its signs are escaped too; "red_sofa" reads "red
    // sofa".
    return page + "<p>" + Escaped(Replaced(text, "{0}", Replaced(told("key"), "_", " "))) + "</p></body></html>";
}
