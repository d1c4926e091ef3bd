import { calls } from '#platform/core/remote/calls';

export const avatarCalls = calls('Player', {
  structs: { Fashion: { id: 'int', lv: 'int' } },
  hall: {
    avatarUpGradeAll: 'flag: int',
    reqActiveFashion: 'id: int, type: int',
    reqLvUpFashion: 'id: int, type: int',
    /** 0 takes off what is worn. */
    reqUpBattleFashion: 'id: int, type: int',
  },
  client: {
    /** Behind the grade, what was bought for it. */
    onAvatarUpGrade: 'ret: int, grade: int, exp: int, auto: int, ingot: int, bindIngot: int',
    onLoadFashions: 'fashions: Fashion[]',
    onActiveFashion: 'ret: int, id: int, type: int',
    onLvUpFashion: 'ret: int, id: int, type: int',
    onUpBattleFashion: 'ret: int, id: int, type: int',
  },
});
