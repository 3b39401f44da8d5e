// What a picture of the kit is called in figures and in the atlas: plain letters, "big/胜/gold" is "fx/big_80dc_gold.png".
export const atlasName = picture =>
    `fx/${picture.replace(/[^\x00-\x7f]/g, c => c.codePointAt(0).toString(16)).replaceAll('/', '_')}.png`;
