/*
 * Records the calls that `PathGraph` makes to three mocked drawing methods of `Shape`, and follows
 * one graph from parsing through display and recolouring to disposal.
 */
import { expect, test, vi } from 'vitest';
import { Shape } from '#platform/engine/Shape';
import { Stage } from '#platform/engine/Stage';
import { PathGraph } from './PathGraph';

test('PathGraph draws each segment in its own colour', () => {
  const drawn: unknown[][] = [];
  for (const name of ['lineStyle', 'moveTo', 'lineTo'] as const) {
    vi.spyOn(Shape.prototype, name).mockImplementation(function (this: Shape, ...values: any[]) {
      drawn.push([name, ...values]);
      return this;
    });
  }
  // Reading also empties `drawn`, so each expectation sees only the calls since the previous read.
  const lines = () => drawn.splice(0).filter(([name]) => name !== 'lineStyle');
  const colors = () => drawn.splice(0).flatMap(([name, , color]) => (name === 'lineStyle' ? color : []));
  const graph = new PathGraph();
  graph.paths = '([0,0],[10,0])|([10,0,0x0000ff],[10,5])|([40,0,0,1,true],[40,9])|none|([1,1],[2,2])';
  graph.textColor = '0xff0000';
  // Parsing stops at `none`, so the well-formed segment after it isn't counted.
  expect(graph.size).toBe(3);
  const stage = new Stage();
  stage.addChild(graph);
  stage.removeChild(graph);
  // Adds no second set of lines, because `#isDrawn` stays set after the first display.
  stage.addChild(graph);
  expect(lines()).toEqual([
    ['moveTo', 0, 0],
    ['lineTo', 10, 0],
    ['lineTo', 10, 0],
    ['lineTo', 10, 5],
    ['moveTo', 40, 0],
    ['lineTo', 40, 9],
  ]);
  graph.draw(1, 2);
  // The given colour is combined with the default: 0x0000ff | 0xff0000 = 0xff00ff. The second
  // point has only the default.
  expect(colors()).toEqual([0xff00ff, 0xff0000]);
  graph.updateAllSegmentColor(1, 0.5, 2, 9);
  graph.updateSegmentColor(0, 5);
  graph.draw();
  expect(colors()).toEqual([5, 5, 1, 1, 9, 9]);
  graph.dispose();
  graph.draw();
  expect([drawn, graph.size]).toEqual([[], 0]);
  vi.restoreAllMocks();
});
