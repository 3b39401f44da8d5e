// Runs tests on all cores and tells at the end how many passed:   node tests/run.mjs PROGRAM [FILTER]
// A process takes some tests at a time. When one of them brings it down, the others are run by the next.
// A few that fail while all cores are busy are run again, each alone: what passes then is named at the end,
// since it depends on time and wants mending.
import { execFile, execFileSync } from 'node:child_process';
import { availableParallelism } from 'node:os';

const [program, filter = '*'] = process.argv.slice(2);

function list() {
  const tests = [];
  let suite = '';
  for (const line of execFileSync(program, ['--gtest_list_tests', `--gtest_filter=${filter}`], {
    encoding: 'utf8',
  }).split('\n')) {
    const name = line.split('#')[0].trimEnd();
    if (name.startsWith('  ')) tests.push(suite + name.trim());
    else if (name.endsWith('.')) suite = name;
  }
  return tests.filter(name => !/(^|[./])DISABLED_/.test(name));
}

const waiting = list(),
  all = waiting.length;
if (!all) {
  console.log(`no test is called ${filter}`);
  process.exit(1);
}
const cores = availableParallelism();
const atOnce = Math.max(1, Math.min(16, Math.ceil(all / cores / 4)));
let passed = 0;
let failed = [];
console.log(`${all} tests`);
const counting = setInterval(() => console.log(`${all - waiting.length} of ${all} begun`), 20_000);

const run = tests =>
  new Promise(ended => {
    const options = { encoding: 'utf8', maxBuffer: 1 << 28, env: { ...process.env, GTEST_COLOR: 'no' } };
    const child = execFile(program, [`--gtest_filter=${tests.join(':')}`], options, (error, out, errors) => {
      clearTimeout(stuck);
      const left = new Set(tests);
      let running = null,
        said = [];
      for (const line of out.split('\n')) {
        const [, mark, name] = line.match(/^\[ +(RUN|OK|FAILED) +\] (\S+?)(?:,? .*)?$/) ?? [];
        if (mark === 'RUN') {
          running = name;
          said = [];
        } else if (running && name === running) {
          left.delete(name);
          running = null;
          if (mark === 'OK') passed++;
          else fail(name, said.join('\n'));
        } else {
          said.push(line);
        }
      }
      if (running) {
        left.delete(running);
        fail(
          running,
          `${said.join('\n')}\n${errors}the program ended within this test: ${error?.signal ?? error?.code}`
        );
      } else if (error && left.size === tests.length) {
        for (const name of tests) fail(name, `it did not begin\n${errors}`);
        left.clear();
      } else if (error && !failed.some(name => tests.includes(name))) {
        passed--;
        fail(tests.at(-1), `the program ended badly after it\n${errors}`);
      }
      waiting.push(...left);
      ended();
    });
    // One that is stuck is a failure, not a night: each has its own time.
    let stuck;
    const begin = () => {
      clearTimeout(stuck);
      stuck = setTimeout(() => child.kill('SIGKILL'), 600_000);
    };
    child.stdout.on('data', text => /^\[ RUN/m.test(text) && begin());
    begin();
  });

function fail(name, said) {
  failed.push(name);
  console.log(`${said.trim()}\nFAILED: ${name}\n`);
}

await Promise.all(
  Array.from({ length: cores }, async () => {
    while (waiting.length) await run(waiting.splice(0, atOnce));
  })
);
const again = failed.length <= 5 ? failed : [];
if (again.length) {
  failed = failed.filter(name => !again.includes(name));
  for (const name of again) {
    waiting.push(name);
    while (waiting.length) await run(waiting.splice(0, 1));
  }
  const late = again.filter(name => !failed.includes(name));
  if (late.length) console.log(`passed only when run alone: ${late.join(', ')}`);
}
clearInterval(counting);
console.log(`${passed} passed, ${failed.length} failed`);
process.exit(failed.length ? 1 : 0);
