/*
 * Checks the records of the guild hall against small tables: how long a member has been offline,
 * the limits of a guild level, and gifts or offerings without an item. The tables are set before
 * each test, so no test depends on another.
 */
import { beforeEach, expect, test } from 'vitest';
import { useTables } from '#data/testing';
import { DateUtils } from '#platform/core/DateUtils';
import { PartySacrificeLog } from '../growth/records';
import { PartyInfo, PartyRewardInfo, PlayerPartyInfo } from './records';

const HOUR_SECONDS = 3600;
const DAY_SECONDS = 86_400;

// `MsgData` is empty, and the tests expect a message's key where its text would be.
beforeEach(() =>
  useTables({
    PartyData: [
      { lv: 1, exp: 10, memberNum: 20, maxSkillLv: 5 },
      { lv: 2, exp: 20, memberNum: 22, maxSkillLv: 10 },
    ],
    ItemData: [{ id: 303, name: '龙涎香', type: 1, subType: 99 }],
    MsgData: [],
  }),
);

test.each([
  [-60, 'party_off_line_in_one_hour'],
  [HOUR_SECONDS - 1, 'party_off_line_in_one_hour'],
  [HOUR_SECONDS, 'party_off_line_in_one_day'],
  [DAY_SECONDS, 'party_off_line_pass_one_day'],
  [30 * DAY_SECONDS, 'party_off_line_disappear'],
])('describes how long ago a member was online: %d seconds', (away, key) => {
  // `serverNow` is in milliseconds, `offlineTime` in seconds. With -60 the member left a minute in
  // the future, which counts as the first hour.
  const member = new PlayerPartyInfo({ offlineTime: DateUtils.serverNow / 1000 - away });
  expect([member.offlineTimeDesc, member.isActivePlayer]).toEqual([key, away < 30 * DAY_SECONDS]);
  member.isOnline = true;
  expect(member.offlineTimeDesc).toBe('party_on_line');
});

test('reads the limits of a guild from its level, and returns defaults if the table has no row', () => {
  const guild = new PartyInfo();
  expect([guild.maxNum, guild.maxSkillLv, guild.getMaxExp(9), guild.maxLevel]).toEqual([0, 0, 0, 2]);
  guild.level = 2;
  expect([guild.maxNum, guild.maxSkillLv, guild.getMaxExp(1)]).toEqual([22, 10, 10]);
  // Level 1 allows skills up to 5, level 2 up to 10: skill level 6 needs guild level 2, and no
  // level reaches 11.
  expect([1, 5, 6, 11].map(level => guild.getSkillLimitLevel(level))).toEqual([1, 1, 2, 0]);
});

test('returns no rewards for unknown gifts, and no name for unknown offerings', () => {
  const gift = new PartyRewardInfo(999, 1, 2);
  const { rewardList } = gift;
  expect(rewardList).toEqual([]);
  expect(gift.rewardList).toBe(rewardList);
  const names = [1, 4].map(type => new PartySacrificeLog({ time: 0, rid: 1, name: '', type }).itemName);
  expect(names).toEqual(['龙涎香', '']);
});
