import { recordRows } from '#ui/recordRows';

/** Item renderers without a class of their own. They only show values of their record. */
recordRows({
  LimitedChallengeRoundNameItem: {
    look: 'RoundMarkSkin',
    more(row, record) {
      row.currentState = record?.isPass ? '1' : '2';
    },
  },
});
