import { calls } from '#platform/core/remote/calls';

export const avatarCalls = calls('Player', {
  structs: { Fashion: { id: 'int', lv: 'int' } },
  hall: {
    /** Trains the avatar with items. `flag` is always 0. */
    avatarUpGradeAll: 'flag: int',
    /** `type` 1: look of a weapon, 2: fashion. `id` is a row of ExteriorData. */
    reqActiveFashion: 'id: int, type: int',
    reqLvUpFashion: 'id: int, type: int',
    /** `id` is the exterior to put on. If `id` is 0, the server takes off the worn exterior of this type. */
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
