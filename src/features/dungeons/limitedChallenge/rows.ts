import { recordRows } from '#ui/recordRows';

/** Item renderers that only show data, and therefore need no class of their own. */
recordRows({
  LimitedChallengeRoundNameItem: {
    look: 'RoundMarkSkin',
    more(row, record) {
      row.currentState = record?.isPass ? '1' : '2';
    },
  },
});
