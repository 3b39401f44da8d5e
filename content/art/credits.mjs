// What the client owes to others.
export const credits = glyphs => `Pictures are made by this project's own drawings and with
- faces from Lorelei, by Lisa Wischofsky, CC0 1.0, through @dicebear/core and @dicebear/lorelei
- glyphs from Game Icons (https://game-icons.net), by Lorc, Delapouite and contributors, CC BY 3.0 (https://creativecommons.org/licenses/by/3.0/),
  recoloured, outlined and shaded: ${glyphs.join(', ')}

Letters are cut from these faces, under the SIL Open Font License 1.1 (fonts/LICENCE.txt)
- LXGW WenKai, (c) 2021-2023 LXGW
- Noto Serif CJK, (c) 2017-2022 Adobe
- Kaushan Script, (c) 2011 Pablo Impallari and Igino Marini
`;
