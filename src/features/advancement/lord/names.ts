import { refuses } from '#framework/prompts/refusals';
import { StringUtils } from '#platform/core/StringUtils';
import { Utils } from '#platform/core/Utils';

const LONGEST = 6;

/** Whether a player can be called so. If not, he hears why. */
export function isNameAllowed(typed: string): boolean {
  // The server leaves out the blanks around it, too.
  const name = StringUtils.trim(typed);
  return !refuses(
    [!name, 'sys_create_role_name_empty'],
    [name.length > LONGEST, 'sys_name_illegal'],
    [!Utils.checkSpecialChar(name), 'sys_role_name_illegal'],
  );
}
