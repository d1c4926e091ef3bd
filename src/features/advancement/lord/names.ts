import { StringUtils } from '#platform/core/StringUtils';
import { Utils } from '#platform/core/Utils';
import { refuses } from '#player/growth/GrowthCom';

const LONGEST = 6;

/** Whether a player can be called so. If not, he hears why. */
export const isNameAllowed = (name: string): boolean =>
  !refuses(
    [!name, 'sys_create_role_name_empty'],
    [StringUtils.trim(name).length > LONGEST, 'sys_name_illegal'],
    [!Utils.checkSpecialChar(name), 'sys_role_name_illegal'],
  );
