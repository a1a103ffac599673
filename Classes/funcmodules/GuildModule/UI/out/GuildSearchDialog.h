/*
 * Declares the search window, its list and the cell for one guild. The window keeps the search
 * itself in kind_, value_ and text_, which outlast closing, while the rows come from guildData and
 * are handed to the list as a whole vector.
 */
#pragma once

#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "Classes/framework/UIComponent/DataList.h"
#include "Classes/funcmodules/GuildModule/UI/out/GuildCard.h"

class GuildSearchtemCell : public GuildCard {
public:
    static const LayoutBinding layout;
    GuildSearchtemCell() : GuildCard(layout) {}
    void setData(const SearchData& row);

private:
    engine::Weak<engine::Label> tfOnline, tfPros;
    engine::Weak<engine::Node> onLineGroup;
    engine::Weak<engine::Label> tfLocation, tfInfo;
};

class GuildSearchTableView : public DataList<GuildSearchtemCell, SearchData> {
public:
    bool init(engine::Size size);
    // Takes the rows by value and moves them in, then refreshes so that the cells match data_.
    void setData(std::vector<SearchData> rows) {
        data_ = std::move(rows);
        refresh();
    }
};

// Finds the guilds of a province, or the one with a number.
class GuildSearchDialog : public AbstractDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::GuildSearchDialog; }

    void updateSearchResult();
    // Takes effect in _beforeShow; a window already open keeps its list.
    void setNeedFecthData() { value_ = unknown; }  // it searches again when it opens

protected:
    void _initUI() override;
    void _beforeShow() override;
    // Repeats the current search with kind_ and value_ as they are.
    void fetchAnew() override { search(); }
    void _afterClose() override;
    void onBtnClose(engine::Node* sender) override;
    bool touchBegan(engine::Touch* touch) override;

private:
    // The values are sent with the search request, so they must not be renumbered.
    enum By { BY_NUMBER = 0, BY_PROVINCE = 1 };
    // Lies outside what numberIn can return, which is 0 or more.
    static constexpr int unknown = -1;
    void search();
    void searchBy(By kind, int hint);
    void write(std::string_view text);
    void showProvince(int province);
    void showKind();
    void numberTyped(engine::Object* payload);
    void provincePicked(engine::Object*);

    void pressSort();
    void pressNumber();
    void pressProvince();
    void pressInput();
    void pressMine();
    void pressRank();
    void pressHelp(engine::Node* sender, unsigned event);

    engine::Weak<engine::Node> holder, searchIcon_city, searchIcon_id, sortMenu_group;
    engine::Weak<engine::Label> tfSearch;
    engine::Weak<engine::Button> btnMenuSearch, btnHelp;
    engine::Weak<GuildSearchTableView> list_;
    // Decides how value_ is to be read, so the two belong together.
    By kind_ = BY_PROVINCE;
    int value_ = unknown;  // the number, or the province's place in the list of them
    std::string text_;     // what stands in the text field
};
