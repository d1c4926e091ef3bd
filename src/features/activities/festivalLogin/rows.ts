import { recordRows } from '#ui/recordRows';
import { loginLine } from '../login/rows';

/** Rows that only show their record. */
recordRows({
  ElevenLoginLogItem: { look: 'LogRowSkin', parts: { labelDisplay: loginLine } },
});
