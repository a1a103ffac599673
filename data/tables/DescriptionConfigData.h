#pragma once

#include "data/Table.h"
#include "data/tables/Texts.records.h"

// Every text on screen that is not part of a layout.
class DescriptionConfigData {
public:
    int Load() { return tables::load(texts_); }

    // An empty text when the number is unknown. Some texts are formats for engine::formatText.
    const char* getStringByStringID(int id) const {
        const tagDescription_Client* text = texts_.need(id);
        return text ? text->szText : "";
    }

private:
    tables::Table<tagDescription_Client> texts_;
};
