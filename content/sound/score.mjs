// Reads a score (see README.md for the notation) and plays it.
import { SR, random, scale, silence, shape, add, db } from './dsp.mjs';
import { ORCHESTRA, wind, water } from './instruments.mjs';
import { Mix, loudness, presence, limit } from './room.mjs';

const KEYS = {
  C: 60,
  'C#': 61,
  Db: 61,
  D: 62,
  Eb: 63,
  E: 64,
  F: 65,
  'F#': 66,
  G: 67,
  Ab: 68,
  A: 69,
  Bb: 70,
  B: 71,
};
const DEGREE = [0, 0, 2, 4, 5, 7, 9, 11],
  LOUD = { pp: 0.3, p: 0.42, mp: 0.54, mf: 0.66, f: 0.8, ff: 0.95 };
const TOKEN = /^(b|#)?([0-7])([',]*)((?:\+(?:b|#)?[1-7][',]*)*)([~%^v<>*:o\\]*)(\/*)(\.?)(t?)$/;

export function parse(text, file = 'score') {
  const head = {
    key: 'D',
    tempo: 72,
    meter: 4,
    scale: '12356',
    room: 2,
    dark: 5200,
    loop: 'yes',
    loudness: -18,
    rubato: 0,
    form: '',
  };
  const parts = [],
    air = [],
    macros = {},
    sections = {};
  let part = null;
  text.split('\n').forEach((raw, no) => {
    const line = raw.replace(/(^|\s)# .*$|^#$/, '').trim(),
      fail = m => {
        throw new Error(`${file} line ${no + 1}: ${m}`);
      };
    if (!line) return;
    const [first, ...rest] = line.split(/\s+/),
      options = () =>
        Object.fromEntries(
          rest
            .filter(w => w.includes('='))
            .map(w => w.split('='))
            .map(([k, v]) => [k, isNaN(v) ? v : +v])
        );
    if (first === 'part') {
      part = {
        name: rest[0],
        play: rest[1],
        octave: 0,
        level: -8,
        pan: 0,
        room: 0.3,
        human: 7,
        ...options(),
        music: {},
      };
      if (!ORCHESTRA[part.play])
        fail(`no instrument "${part.play}"; there are ${Object.keys(ORCHESTRA).join(', ')}`);
      parts.push(part);
    } else if (first === 'air') air.push({ kind: rest[0], level: -26, ...options() });
    else if (first === 'let') macros[rest[0]] = rest.slice(1).join(' ');
    else if (line.includes('|')) {
      const name = first.startsWith('|')
        ? fail('a line of music begins with the name of its section')
        : first;
      let body = line.slice(first.length);
      for (let i = 0; i < 4; i++)
        body = body.replace(/\$(\w+)/g, (_, m) => macros[m] ?? fail(`no "let ${m}"`));
      const bars = body
          .split('|')
          .map(b => b.trim())
          .filter(Boolean),
        out = ((part || fail('music before the first part')).music[name] ??= { beats: 0, items: [] });
      bars.forEach((bar, b) => {
        let beats = 0;
        const times = bar.match(/\bx(\d+) /); // | x4 ... | the same bar four times
        for (
          let again = times ? +times[1] : 1, tokens = bar.replace(/\bx\d+ /, '').split(/\s+/);
          again > 0;
          again--
        ) {
          beats = 0;
          for (const t of tokens) {
            if (t in LOUD || t === '>>') {
              out.items.push({ at: out.beats + beats, loud: t });
              continue;
            }
            const hold = t.match(/^-(\/*)(\.?)$/),
              m = hold || t.match(TOKEN);
            if (!m) fail(`bar ${b + 1}: cannot read "${t}"`);
            const len = hold
              ? 0.5 ** m[1].length * (m[2] ? 1.5 : 1)
              : 0.5 ** m[6].length * (m[7] ? 1.5 : 1) * (m[8] ? 1 / 3 : 1);
            if (hold) {
              const n = out.items.findLast(i => i.notes);
              if (n && n.at + n.beats > out.beats + beats - 1e-6) n.beats += len;
            } else if (m[2] !== '0')
              out.items.push({
                at: out.beats + beats,
                beats: len,
                orn: m[5],
                notes: [(m[1] || '') + m[2] + m[3], ...m[4].split('+').filter(Boolean)],
              });
            beats += len;
          }
          if (Math.abs(beats - head.meter) > 0.01)
            fail(`bar ${b + 1} (${bar}) has ${+beats.toFixed(2)} beats, not ${head.meter}`);
          out.beats += head.meter;
        }
      });
      sections[name] = Math.max(sections[name] || 0, out.beats);
    } else if (first in head) head[first] = isNaN(rest.join(' ')) ? rest.join(' ') : +rest[0];
    else fail(`what is "${first}"?`);
  });
  head.order = (head.form || Object.keys(sections).join(' ')).split(/\s+/);
  for (const s of head.order)
    if (!sections[s]) throw new Error(`${file}: the form names "${s}", but no part plays it`);
  for (const p of parts)
    for (const [s, m] of Object.entries(p.music))
      if (m.beats !== sections[s])
        throw new Error(
          `${file}: ${p.name} has ${m.beats / head.meter} bars in ${s}, others ${sections[s] / head.meter}`
        );
  // seconds at a beat; with "rubato 8" the last bar of every section slows down by up to 8 %
  const table = [0];
  for (const s of head.order)
    for (let i = 0; i < sections[s] * 8; i++)
      table.push(
        table.at(-1) +
          (60 / head.tempo / 8) *
            (1 + (head.rubato / 100) * Math.max(0, 1 - (sections[s] - i / 8) / head.meter) ** 1.5)
      );
  const last = table.length - 1,
    time = b => {
      const x = Math.min(b * 8, last - 1e-6),
        i = Math.floor(x);
      return table[i] + (table[i + 1] - table[i]) * (x - i) + (Math.max(0, b - last / 8) * 60) / head.tempo;
    };
  return { head, parts, air, sections, time, seconds: table[last] };
}

function midi(word, { key }) {
  const [, acc, d, oct] = word.match(/^(b|#)?([1-7])([',]*)$/);
  return (
    KEYS[key] +
    DEGREE[d] +
    (acc === '#') -
    (acc === 'b') +
    12 * [...oct].reduce((a, c) => a + (c === "'" ? 1 : -1), 0)
  );
}
const ladder = head => {
  const l = [];
  for (let o = -4; o < 5; o++)
    for (const d of String(head.scale)) l.push(KEYS[head.key] + DEGREE[d] + 12 * o);
  return l;
};
const near = (l, m) => l.reduce((b, x, i) => (Math.abs(x - m) < Math.abs(l[b] - m) ? i : b), 0);

// The notes of one part in seconds: {t, d, m: [midi], v, orn}
export function notes(score, part) {
  const { head, sections, time } = score,
    r = random(part.name + head.key + head.tempo),
    out = [],
    l = ladder(head);
  const source = part.like ? score.parts.find(p => p.name === part.like) : part;
  let from = 0,
    v = LOUD.mf,
    marks;
  for (const s of head.order) {
    const m = source.music[s];
    if (m && !(part.only && !String(part.only).split(',').includes(s))) {
      marks = m.items.filter(i => i.loud);
      for (const n of m.items) {
        if (n.loud) {
          if (n.loud !== '>>') v = LOUD[n.loud];
          continue;
        }
        let loud = v; // ">>" goes gradually to the next mark
        const grow = marks.findLast(x => x.at <= n.at + 1e-6),
          next = grow?.loud === '>>' && marks.find(x => x.at > grow.at);
        if (next) loud += ((LOUD[next.loud] - v) * (n.at - grow.at)) / (next.at - grow.at);
        const beats = ORCHESTRA[part.play].kind === 'beat';
        const pitches = n.notes.map(w => {
          if (beats) return +w[0];
          const p = midi(w, head) + 12 * source.octave,
            axis = near(l, KEYS[head.key] + (part.mirror || 0));
          return (part.mirror ? l[2 * axis - near(l, p)] : p) + 12 * (part.like ? part.octave : 0);
        });
        const accent =
          (n.orn.includes('>') ? 0.16 : 0) +
          (n.at % head.meter === 0 ? 0.04 : n.at % 1 ? -0.03 : 0) +
          (r() - 0.5) * 0.07;
        const at = from + n.at + (part.late || 0),
          t = time(at);
        out.push({
          t,
          d: time(at + n.beats) - t,
          m: pitches,
          v: Math.min(1, Math.max(0.15, loud + accent)),
          orn: n.orn,
          jit: ((r() + r() - 1) * part.human) / 1000,
        });
        if (!at) out.at(-1).jit = Math.abs(out.at(-1).jit); // nothing of the first beat may fall behind the seam
      }
    }
    from += sections[s];
  }
  if (ORCHESTRA[part.play].kind !== 'beat') {
    // high notes of a tune come out a little, low ones step back
    const mean = out.reduce((a, n) => a + n.m.at(-1), 0) / out.length;
    for (const n of out) n.v = Math.min(1, Math.max(0.15, n.v * (1 + 0.012 * (n.m.at(-1) - mean))));
  }
  return out;
}

const cache = new Map();
function pluck(ins, name, o) {
  // three takes of every note, kept
  const v = Math.round(o.v * 12) / 12,
    key = [name, o.m, o.k, v, o.stop, o.overtone, o.take, o.bendKey].join();
  if (!cache.has(key)) cache.set(key, ins.play({ ...o, v, seed: key }));
  return cache.get(key);
}

export function renderPart(score, part, put) {
  // put(buffer, seconds, extra gain in dB)
  const ins = ORCHESTRA[part.play],
    list = notes(score, part),
    l = ladder(score.head),
    step = (m, n) => l[near(l, m) + n];
  if (ins.kind === 'line') {
    let phrase = [];
    const flush = () => {
      if (phrase.length)
        put(
          ins.phrase(
            phrase.map(n => ({ ...n, t: n.t - phrase[0].t })),
            part.name + phrase[0].t.toFixed(2)
          ),
          phrase[0].t
        );
      phrase = [];
    };
    for (const n of list) {
      const m = n.m[0],
        last = phrase.at(-1),
        short = n.orn.includes(':');
      if (last && n.t - (last.t + last.d) > 0.02) flush();
      phrase.push({
        t: n.t,
        d: short ? n.d * 0.5 : n.d,
        m,
        v: n.v,
        slide: n.orn.includes('<'),
        vib: n.orn.includes('~'),
        trill: n.orn.includes('%') && step(m, 1),
        grace: n.orn.includes('^') ? step(m, 1) : n.orn.includes('v') ? step(m, -1) : 0,
        fall: n.orn.includes('\\'),
      });
    }
    flush();
    return;
  }
  let before = null,
    take = 0;
  for (const n of list) {
    const has = c => n.orn.includes(c),
      t = n.t + n.jit;
    if (ins.kind === 'beat') {
      const roll = has('%') ? Math.round(n.d * 15) : 1;
      for (let i = 0; i < roll; i++)
        put(
          pluck(ins, part.play, {
            k: n.m[0],
            v: n.v * (roll > 1 ? 0.45 + (0.5 * i) / roll : 1),
            take: take++ % 3,
          }),
          t + (i * n.d) / roll
        );
      continue;
    }
    n.m.forEach((m, i) => {
      const top = i === n.m.length - 1,
        o = { m, d: n.d, v: n.v * (top ? 1 : 0.85), stop: has(':'), overtone: has('o'), take: take++ % 3 },
        at = t + i * 0.016;
      if (has('<')) {
        const from = Math.max(-3, Math.min(-1, (before ?? m - 2) - m));
        o.bend = s => from * Math.max(0, Math.min(1, (0.16 - s) / 0.09));
        o.bendKey = 's' + from;
      } else if (has('~')) {
        o.bend = s =>
          0.28 *
          Math.min(1, Math.max(0, (s - 0.12) / 0.3)) *
          Math.sin(2 * Math.PI * 5.1 * s) *
          Math.exp(-s / 1.4);
        o.bendKey = 'v';
      } else if (has('\\')) {
        o.bend = s => -2 * Math.min(1, Math.max(0, (s - n.d * 0.55) / 0.14));
        o.bendKey = 'f' + n.d.toFixed(2);
      }
      if (top && has('*'))
        for (let k = 7; k > 0; k--)
          put(
            pluck(ins, part.play, {
              ...o,
              m: step(m, -k),
              v: o.v * (0.35 + 0.05 * (7 - k)),
              bend: null,
              bendKey: '',
            }),
            at - k * 0.045,
            -8
          );
      if (top && (has('^') || has('v'))) {
        put(
          pluck(ins, part.play, { ...o, m: step(m, has('^') ? 1 : -1), v: o.v * 0.75, stop: true }),
          at - 0.07
        );
      }
      if (has('%')) {
        // fingers in turn: the last one rings
        const k = Math.max(2, Math.round(n.d * 12.5));
        for (let j = 0; j < k; j++)
          put(
            pluck(ins, part.play, {
              ...o,
              v: o.v * (0.62 + 0.12 * Math.sin((Math.PI * j) / k) + 0.05 * (j % 5 === 0)),
              stop: j < k - 1,
              take: j % 3,
            }),
            at + (j * n.d) / k,
            j < k - 1 ? -2 : -1
          );
      } else put(pluck(ins, part.play, o), at);
      before = m;
    });
  }
}

export function perform(text, file, { solo = null } = {}) {
  const score = parse(text, file),
    { head, seconds } = score,
    loop = head.loop === 'yes';
  const lead = 0.5,
    length = lead + seconds + Math.max(3, head.room * 1.4 + 1.5),
    mix = new Mix(length); // the lead leaves room for sweeps before the first beat
  const even = (buf, level) => {
    const l = presence(buf);
    return l < -80 ? 0 : level - l;
  }; // a part's level is its loudness where it plays, whatever the instrument
  for (const p of score.parts)
    if (!solo || solo === p.name) {
      const track = silence(length);
      renderPart(score, p, (buf, t, g = 0) => add(track, buf, t + lead, db(g)));
      mix.add(track, 0, { gain: even(track, p.level), pan: p.pan, room: p.room });
    }
  if (!solo)
    for (const a of score.air)
      for (const side of [-0.7, 0.7]) {
        const track = shape((a.kind === 'wind' ? wind : water)(seconds, { ...a, seed: a.kind + side }), t =>
          Math.min(1, 0.12 + Math.min(t, Math.max(0, seconds - t)) / 1.6)
        ); // holds its breath at the seam
        mix.add(track, lead, { gain: even(track, a.level - 3), pan: side, room: 0.1 });
      }
  mix.room({ decay: head.room, dark: head.dark });
  let out = [mix.L, mix.R];
  if (loop) {
    // the lead belongs to the end of the loop, the tail to its beginning
    const n = Math.round(seconds * SR),
      o = Math.round(lead * SR);
    out = out.map(x => {
      const y = new Float32Array(n);
      for (let i = 0; i < x.length; i++) y[(((i - o) % n) + n) % n] += x[i];
      return y;
    });
  }
  const before = loudness(out);
  out.forEach(c => scale(c, 10 ** ((head.loudness - before) / 20)));
  const cut = limit(out, -1.5, loop);
  return { out, seconds, cut, score, loop, before };
}
