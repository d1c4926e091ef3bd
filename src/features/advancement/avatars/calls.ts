import { calls } from '#platform/core/remote/calls';

export const avatarCalls = calls('Player', {
  structs: {
    /** Exterior of the avatar. `id` is a row of ExteriorData. */
    Fashion: { id: 'int', lv: 'int' },
  },
  hall: {
    /**
     * Trains the avatar with items, up to the next grade. The server also sets `skillGrade`, which starts at 1, and
     * `skillGradeExp`. `flag` is always 0.
     */
    avatarUpGradeAll: 'flag: int',
    /**
     * Unlocks an exterior for `costNum` items `activationItem`. `type` 1: look of a weapon, 2: fashion. `id` is a row
     * of ExteriorData. It starts with level 1.
     */
    reqActiveFashion: 'id: int, type: int',
    /** Raises the level of an exterior. */
    reqLvUpFashion: 'id: int, type: int',
    /**
     * Puts on the exterior `id`. If `id` is 0, takes off the worn exterior of this type. The server also sets
     * `battleweaponId` (type 1) or `battlefashionId` (type 2).
     */
    reqUpBattleFashion: 'id: int, type: int',
  },
  answers: {
    avatarUpGradeAll: 'onAvatarUpGrade',
  },
  client: {
    /** The client doesn't use `auto`, `ingot` and `bindIngot`. */
    onAvatarUpGrade: 'ret: int, grade: int, exp: int, auto: int, ingot: int, bindIngot: int',
    /** All looks and fashions that the player owns. */
    onLoadFashions: 'fashions: Fashion[]',
    onActiveFashion: 'ret: int, id: int, type: int',
    onLvUpFashion: 'ret: int, id: int, type: int',
    onUpBattleFashion: 'ret: int, id: int, type: int',
  },
});
