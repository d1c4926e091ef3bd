/*
 * Checks how names and controls stay linked while controls are registered and removed.
 */
import { expect, test } from 'vitest';
import { UIName } from './UIName';

test('`getUI` returns the latest control with a name, and finds each control only by its first name', () => {
  const a = { hashCode: 1 };
  const b = { hashCode: 2 };
  UIName.regUI('bag', a);
  UIName.regUI('bag', b);
  // `b` already belongs to 'bag', so 'other' gets an empty list but is still returned by
  // `getNames`.
  UIName.regUI('other', b);
  UIName.regUI('bag', undefined);
  expect([UIName.getUI('bag'), UIName.getUI('other'), UIName.getNames()]).toEqual([
    b,
    undefined,
    ['bag', 'other'],
  ]);
  UIName.unRegUI('bag', b);
  expect(UIName.getUI('bag')).toBe(a);
  UIName.unRegUI('bag', a);
  expect([UIName.getUI('bag'), UIName.getNames()]).toEqual([undefined, ['other']]);
});
