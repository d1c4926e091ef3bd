/*
 * Defines the rows of the sign-in window's log, with `loginLine` filling the single label.
 */
import { recordRow } from '#ui/recordRow';
import type { LogRowSkin } from '#ui/skins';
import { type LoginLog, loginLine } from '../login/rows';

recordRow<typeof LogRowSkin, LoginLog>('ElevenLoginLogItem', {
  defaultSkin: 'LogRowSkin',
  parts: { labelDisplay: loginLine },
});
