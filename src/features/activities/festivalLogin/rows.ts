import { recordRows } from '#ui/recordRows';
import { loginLine } from '../login/rows';

recordRows({
  ElevenLoginLogItem: { look: 'LogRowSkin', parts: { labelDisplay: loginLine } },
});
