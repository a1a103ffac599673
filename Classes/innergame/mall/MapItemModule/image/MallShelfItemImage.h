#pragma once

#include <vector>

#include "Classes/innergame/mall/MapItemModule/image/MallMapItemImage.h"
#include "engine/draw/Label.h"
#include "engine/ui/LayoutReader.h"

class LayoutUI;

enum MALL_SHELF_ANI { MALL_SHELF_ADD_GOODS = 0, MALL_SHELF_UPGRADE = 1 };

// A shelf. Its layout has places for goods: the fuller the shelf, the more of them are filled.
class MallShelfItemImage : public MallMapItemImage, public engine::SelectorResolver, public engine::MemberBinder {
public:
    static MallShelfItemImage* create(MallMapItem* item);
    bool isInImage(engine::Point point) override;
    void updateMainImg(bool force) override;
    void updateMainImgForced() { updateMainImg(true); }
    void updateAllGoodsImg(int goodsId, int count, int capacity);
    void playAniByType(int type) override;
    void showLevel(bool visible, int level);
    virtual void setSellArea(bool show);  // where customers can reach into it
    void setSelected(bool selected) override;

    bool onAssignMemberVariable(engine::Object* target, std::string_view name, engine::Node* node) override;
    bool onAssignCustomProperty(engine::Object* target, std::string_view name, std::string_view value,
                                engine::Node* node) override;

protected:
    engine::Node* makeArtwork() override;

private:
    void fill(engine::Node& slot) const;

    engine::Weak<LayoutUI> layout_;
    engine::Weak<engine::Node> levelGroup_, sellArea_;
    engine::Weak<engine::Label> tfLevel_;
    std::vector<engine::Weak<engine::Node>> slots_;
    size_t shownSlots_ = 0;
    int objNumber_ = 0;  // slots of a full shelf
    int goodsId_ = 0;
    engine::Weak<engine::Sprite> effect_;
};

// A skin that the player holds over a shelf. It will be a part of that shelf, so it takes no tiles.
class MallShelfSkinItemImage : public MallShelfItemImage {
public:
    static MallShelfSkinItemImage* create(MallMapItem* item);
    void setSellArea(bool) override {}
    bool isTileValid(engine::Point, engine::Size) override { return false; }
    void setTileState(engine::Point, engine::Size) override {}
    void clearTileState(engine::Point, engine::Size) override {}

protected:
    engine::Node* makeArtwork() override;
    std::string_view _getFlatFileName() const override { return {}; }
};
