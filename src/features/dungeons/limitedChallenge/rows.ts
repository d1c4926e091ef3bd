import { recordRow } from '#ui/recordRow';
import type { RoundMarkSkin } from './skins';

recordRow<typeof RoundMarkSkin, { isPass: boolean }>('LimitedChallengeRoundNameItem', {
  look: 'RoundMarkSkin',
  more(row, record) {
    row.currentState = record?.isPass ? '1' : '2';
  },
});
