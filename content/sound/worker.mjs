// Makes the sounds that it is sent, one after the other, and encodes them.
import { spawnSync } from 'node:child_process';
import { mkdirSync, statSync, unlinkSync, writeFileSync } from 'node:fs';
import { dirname, join } from 'node:path';
import { parentPort, workerData } from 'node:worker_threads';
import { SR, peak, toDb } from './dsp.mjs';
import { loudness, punch, wav } from './room.mjs';
import { SOUNDS, samples } from './sounds.mjs';

parentPort.on('message', name => {
  const { out, cut } = samples(name),
    file = join(workerData.out, name),
    music = SOUNDS.get(name).kind === 'music';
  mkdirSync(dirname(file), { recursive: true });
  writeFileSync(`${file}.wav`, wav(out));
  const done = spawnSync('lame', ['--quiet', '-h', '-b', music ? 128 : 96, `${file}.wav`, `${file}.mp3`]);
  if (done.status) throw new Error(`lame failed on ${name}: ${done.stderr}`);
  if (!workerData.wav) unlinkSync(`${file}.wav`);
  parentPort.postMessage({
    name,
    seconds: out[0].length / SR,
    level: workerData.check ? (music ? loudness(out) : punch(out)) : 0,
    peak: toDb(Math.max(...out.map(peak))),
    cut,
    bytes: statSync(`${file}.mp3`).size,
  });
});
