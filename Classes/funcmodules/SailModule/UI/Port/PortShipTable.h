/*
 * Declares a list of ships and its cell. The table owns a copy of the ports, and row n stands for
 * the nth of them. The owner calls init once with a callback, then setData whenever the ports or
 * the choice change; the cells keep no ship data of their own.
 */
#pragma once

#include <functional>

#include "Classes/framework/UIComponent/LayoutCell.h"
#include "Classes/framework/UIComponent/ListLayer.h"
#include "Classes/funcmodules/CommUI/widgets/VehicleImage.h"
#include "Classes/funcmodules/SailModule/SailData.h"
#include "engine/draw/Label.h"
#include "engine/ui/Button.h"

// A ship that lies in one of the player's ports, or has left from there.
class PortShipItem : public LayoutCell {
public:
    static const LayoutBinding layout;
    PortShipItem() : LayoutCell(layout) {}
    void setData(const PelkoProtocol::Ship& ship, bool isSelected);

private:
    engine::Weak<engine::Node> subMenuIconHolder;
    engine::Weak<engine::Label> tfShipLevel;
    engine::Weak<engine::Button> subMenu;
    engine::Weak<engine::Sprite> iconSailing, iconComplete, iconFree;
    // Null until the first setData, which creates it inside subMenuIconHolder.
    engine::Weak<VehicleImage> picture_;
};

// The ships of all the player's ports, from which he chooses one.
class PortShipTable : public ListLayer {
public:
    bool init(engine::Size size, std::function<void(const PelkoProtocol::Port& port, int row)> chosen);
    void setData(std::vector<PelkoProtocol::Port> ports, uint32_t selectedPort);

private:
    int cellCount() override { return static_cast<int>(ports_.size()); }
    engine::TableCell* createCell() override { return engine::make<PortShipItem>(); }
    void fillCell(engine::TableCell* cell, int row) override;
    void cellTouched(engine::TableCell* cell, int row) override;

    std::vector<PelkoProtocol::Port> ports_;
    // Holds a port's dwPortID, not a row, so the mark follows the port when the order changes.
    uint32_t selected_ = 0;
    std::function<void(const PelkoProtocol::Port& port, int row)> chosen_;
};
