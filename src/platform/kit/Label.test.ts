import { expect, test } from 'vitest';
import { Label } from '.';
import { contrast } from './legible';
import { grounds } from './style';

test.each([0xde8e03, 0x52ceed, 0xffffff])(
  'a colour that is chosen for a label on paper can be read there: %d',
  color => {
    const label = Object.assign(new Label(), { style: 'text', textColor: color, text: '落霞' });
    const shown = () => label.block.lines[0].elements[0].color;
    expect(contrast(shown(), grounds.paper)).toBeGreaterThan(4.4);
    // On dark ground it stays as it is.
    label.ground = 'night';
    expect(shown()).toBe(color);
  },
);
