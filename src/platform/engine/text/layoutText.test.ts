import { expect, test } from 'vitest';
import { layoutText, type TextLook } from './layoutText';

const LOOK: TextLook = {
  ...{ fontFamily: 'sans-serif', fontSize: 20, bold: false, textColor: 0, stroke: 0, strokeColor: 0 },
  ...{ align: 'left', lineSpacing: 0, letterSpacing: 0 },
};
const item = (text: string) => ({ text, style: { textColor: 0xff0000 } });

test('layoutText keeps the name of an item and its count on the same line', () => {
  const name = ['【', '化形草', '】'].map(item);
  const gifts = [{ text: '赠礼：' }, item('灵宠丹'), { text: '*20、' }, ...name, { text: '*5、将星石' }];
  const { width } = layoutText([...gifts.slice(0, 3), ...name], LOOK);
  const lines = layoutText(gifts, LOOK, width + 1).lines.map(({ elements }) =>
    elements.map(({ text }) => text).join(''),
  );
  expect(lines).toEqual(['赠礼：灵宠丹*20、', '【化形草】*5、将星石']);
});
