// Lets prettier write points as many on a line as it holds: by itself it gives each of them a line of its
// own.
import { doc } from 'prettier';
import { printers as usual } from 'prettier/plugins/estree';

const { fill, group, ifBreak, indent, join, line, softline } = doc.builders;

const isList = node => node?.type === 'ArrayExpression';
const isPlain = node =>
  isList(node) &&
  !node.comments &&
  node.elements.every(e => e && !e.comments && e.type !== 'ObjectExpression');

function print(path, options, write, args) {
  const { node } = path;
  if (!isList(node) || node.elements.length < 2 || !node.elements.every(isPlain)) {
    return usual.estree.print(path, options, write, args);
  }
  const last = node.elements.length - 1;
  const points = path.map(write, 'elements').map((point, i) => (i < last ? [point, ','] : point));
  const figures = node.elements.some(e => e.elements.some(isList)); // Each line of a drawing begins anew.
  const all = figures ? join(line, points) : fill(join(line, points));
  return group(['[', indent([softline, all]), ifBreak(','), softline, ']']);
}

export const printers = { estree: { ...usual.estree, print } };
