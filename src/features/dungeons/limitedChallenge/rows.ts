import { recordRows } from '#ui/recordRows';

/** List rows without behaviour of their own. */
recordRows({
  LimitedChallengeRoundNameItem: {
    look: 'RoundMarkSkin',
    more(row, record) {
      row.currentState = record?.isPass ? '1' : '2';
    },
  },
});
