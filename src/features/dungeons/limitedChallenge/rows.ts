import { recordRows } from '#ui/recordRows';

/** Rows that only show their record. */
recordRows({
  LimitedChallengeRoundNameItem: {
    look: 'RoundMarkSkin',
    more(row, record) {
      row.currentState = record?.isPass ? '1' : '2';
    },
  },
});
