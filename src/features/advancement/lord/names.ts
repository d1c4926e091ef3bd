import { refuses } from '#framework/prompts/refusals';
import { StringUtils } from '#platform/core/StringUtils';
import { Utils } from '#platform/core/Utils';

const LONGEST = 6;

/** Checks a player name, and shows the reason if it isn't allowed. */
export function isNameAllowed(typed: string): boolean {
  // The server also removes spaces at both ends of the name.
  const name = StringUtils.trim(typed);
  return !refuses(
    [!name, 'sys_create_role_name_empty'],
    [name.length > LONGEST, 'sys_name_illegal'],
    [!Utils.checkSpecialChar(name), 'sys_role_name_illegal'],
  );
}
