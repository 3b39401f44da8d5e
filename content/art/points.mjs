// Lets prettier write points as many on a line as it holds. By itself it gives each of them a line of its own.
import { doc } from 'prettier';
import { printers as usual } from 'prettier/plugins/estree';

const { fill, group, ifBreak, indent, join, line, softline } = doc.builders;

const isList = node => node?.type === 'ArrayExpression';
const isPoint = node =>
  isList(node) && node.elements.every(e => e && !e.comments && e.type !== 'ObjectExpression');
const isLine = node =>
  isList(node) &&
  node.elements.length > 1 &&
  node.elements.some(isPoint) &&
  node.elements.every(e => !e?.comments && (isPoint(e) || e?.type === 'SpreadElement'));

function print(path, options, write, args) {
  const { elements } = path.node;
  if (!isLine(path.node)) return usual.estree.print(path, options, write, args);
  const last = elements.length - 1,
    points = path.map(write, 'elements').map((point, i) => (i < last ? [point, ','] : point)),
    manyLines = elements.some(e => e.elements?.some(isList)); // Each begins anew.
  const all = manyLines ? join(line, points) : fill(join(line, points));
  return group(['[', indent([softline, all]), ifBreak(','), softline, ']']);
}

export const printers = { estree: { ...usual.estree, print } };
