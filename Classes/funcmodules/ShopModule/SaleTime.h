#pragma once

#include <ctime>

namespace engine {
class Label;
class Node;
}  // namespace engine

struct tagShop_Client;

// The time during which a good is sold, by the server's clock. 0 stands for no beginning or no end.
struct SaleTime {
    explicit SaleTime(const tagShop_Client& good);
    bool isToCome() const { return start > now; }
    bool isOver() const { return !isToCome() && end > 0 && end < now; }

    std::time_t start = 0, end = 0, now = 0;
};

// The badge on a good's card that tells this time, with a picture for each state.
struct SaleTimeBadge {
    engine::Node *badge, *left, *toOpen, *ended;
    engine::Label* text;

    void show(const tagShop_Client& good) const;  // and goes on counting
    void hide() const;
};
