/*
 * Lays bracketed pieces out as rows of labels that tell a listener their piece when tapped. The
 * constructor has the string split by read, then put places labels from the pen rightwards and
 * down; a piece that doesn't fit is cut and goes on in the next row. The height is known only
 * after the last label, so the children, placed below 0 until then, are moved up by it at the end.
 */
#include "utility/richtext/RichLabel.h"

#include "engine/Image.h"
#include "engine/Label.h"
#include "engine/Utf8.h"
#include "utility/ResMgr.h"
#include "utility/richtext/globalFunction.h"

namespace {

// Takes what stands before the mark and drops the mark with it; without a mark, takes all that is
// left.
std::string_view cutAt(std::string_view& text, std::string_view mark)
{
    const std::string_view part = text.substr(0, text.find(mark));
    text.remove_prefix(std::min(text.size(), part.size() + mark.size()));
    return part;
}

// Whatever stands outside of tags is a piece without keys.
std::vector<RichLabel::Piece> read(std::string_view text)
{
    std::vector<RichLabel::Piece> pieces;
    while (!text.empty()) {
        if (const std::string_view plain = cutAt(text, "["); !plain.empty())
            pieces.push_back({std::string(plain), {}});
        std::string_view tag = cutAt(text, "]");
        if (tag.empty())
            continue;
        // Named after the first key: "color=7a1b12 id=7" ends at "[/color]". Without that end the
        // piece takes the rest of the text.
        const std::string end = "[/" + std::string(tag.substr(0, tag.find('='))) + "]";
        RichLabel::Piece& piece = pieces.emplace_back();
        piece.text = cutAt(text, end);
        while (!tag.empty()) {
            std::string_view value = cutAt(tag, " ");
            const std::string_view key = cutAt(value, "=");
            piece.keys.emplace(key, value);
        }
    }
    return pieces;
}

// In place of the words.
void showPicture(Label& label, std::string_view name)
{
    // Taken while the words still give the label its width.
    const Size size{label.size().width, label.style().size};
    label.setText("");
    label.setSize(size);
    Image& picture = label.add<Image>(name);
    picture.setSize(size);
    picture.run(moveBy({0, 2}, 500ms).then(moveBy({0, -2}, 500ms)).forever());
}

}

RichLabel::RichLabel(const Params& params)
{
    for (const Piece& piece : read(params.str))
        put(piece, params);
    const float height = -m_pen.y + (children().empty() ? 0 : children().back()->size().height);
    setSize(params.rowWidth, height);
    for (Node* child : children())
        child->setPosition(child->position() + Vec2{0, height});
}

void RichLabel::put(const Piece& piece, const Params& params)
{
    const auto value = [&](std::string_view key) {
        const auto found = piece.keys.find(key);
        return found == piece.keys.end() ? std::string() : found->second;
    };
    const std::string image = value("image"), color = value("color"), own = value("font");
    const std::string& font = own.empty() ? params.font : own;
    // A missing or unreadable size reads as 0 and gives way to the size in params.
    const float size = std::min(200.f, std::strtof(value("size").c_str(), nullptr));
    TextStyle style = TextStyle::named(font);
    style.size = size > 0 ? size : params.fontSize;
    if (color.size() == 6)
        style.color = Color::hex(uint32_t(std::strtoul(color.c_str(), nullptr, 16)));

    for (std::string_view rest = piece.text; !rest.empty();) {
        CutText cut = getSubStrByWidth(rest, font, style.size, params.rowWidth - m_pen.x);
        // A fresh row takes one character even if it is too wide; otherwise the loop would open
        // empty rows without end.
        if (cut.part.empty() && m_pen.x == 0)
            cut = {Utf8::first(rest, 1), rest.substr(Utf8::first(rest, 1).size())};
        if (!cut.part.empty()) {
            Label& label = add<Label>(cut.part, style);
            label.setAnchor(0, 1);
            label.setPosition(m_pen);
            // The piece is copied, since the list it comes from is gone after the constructor.
            // m_tapped is looked up at the tap, so a listener set later still counts. A piece cut
            // over two rows reports its whole text from either.
            ResMgr::setNodeEvent({.node = label, .touchFunc = [this, piece] {
                                      if (m_tapped)
                                          m_tapped(piece);
                                  }});
            m_pen.x += label.size().width;
            if (!image.empty())
                showPicture(label, image);
        }
        rest = cut.rest;
        if (!rest.empty())
            m_pen = {0, m_pen.y - Font::lineHeight(style.size) - params.rowSpace};
    }
}
