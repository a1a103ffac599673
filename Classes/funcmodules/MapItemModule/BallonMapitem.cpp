/*
 * Takes balloons from a pool and returns them to it, and passes data and animation on to the image
 * that `initController` made.
 */
#include "Classes/funcmodules/MapItemModule/BallonMapitem.h"

#include "Classes/funcmodules/MapItemModule/image/BallonMapitemImage.h"

// Allocated and not deleted, so the pool outlasts the destruction of static objects at exit.
ObjectPool<BallonMapitem>& BallonMapitem::m_gItemPool = *new ObjectPool<BallonMapitem>(1);

BallonMapitem* BallonMapitem::create(int viewType) {
    return prepare(m_gItemPool.take(), viewType);
}

void BallonMapitem::passivate() {
    m_gItemPool.passivateObject(this);
}

void BallonMapitem::initController(int viewType) {
    makeImage(&BallonMapitemImage::create, viewType);
}

BallonMapitemImage* BallonMapitem::image() const {
    return static_cast<BallonMapitemImage*>(getItemImage());
}

void BallonMapitem::setData(int id, engine::Point tile) {
    id_ = id;
    setTilePos(tile);
    // Without an image the id is still stored, but nothing is drawn.
    if (!image()) return;
    image()->setImage();
    image()->playNormalState();
}

void BallonMapitem::playAni() {
    if (image()) image()->playAni();
}
