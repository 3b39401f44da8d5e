/*
 * Shows the waiting layer over a picture, without delaying the spinner.
 */
#include "engine/Image.h"
#include "engine/Sample.h"
#include "utility/LoadingLayer.h"

static const Sample waiting("LoadingLayer", [](Scene& scene) {
    scene.add<Image>("ui/jpg_bg/gamelogo.jpg").cover(scene.size());
    LoadingLayer::start(0s);
});
