/*
 * Sets the disc of each round's row; a missing record counts as not passed.
 */
import { recordRow } from '#ui/recordRow';
import type { RoundMarkSkin } from './skins';

recordRow<typeof RoundMarkSkin, { isPass: boolean }>('LimitedChallengeRoundNameItem', {
  defaultSkin: 'RoundMarkSkin',
  more(row, record) {
    row.currentState = record?.isPass ? '1' : '2';
  },
});
