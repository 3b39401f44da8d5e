/*
 * A banner left from an earlier call is found by its name and removed first, so two do not
 * overlap. The new one stays 1.5 seconds, fades for one more and then removes itself.
 */
#include "game/Maps/SubmapNewMsg.h"

#include "data/Texts.h"

#include "layouts/fuben/sub_map_open.h"

void showNewPlace(Node& screen, std::string_view title, std::string_view name)
{
    constexpr std::string_view news = "new place";
    if (Node* earlier = screen.find(news))
        earlier->remove();
    Node& banner = screen.add(std::make_unique<Node>(), 10);
    banner.setName(news);
    banner.setAnchor(0.5f, 0.5f);
    banner.setPosition(screen.size().width / 2, screen.size().height / 2);
    const FubenSubMapOpenLayout layout(banner);
    layout.titleLabel.setText(common::wordsOf(title));
    layout.nameLabel.setText(name);
    banner.run(delay(1500ms).then(fadeOut(1s)).then(call([&banner] { banner.remove(); })));
}
