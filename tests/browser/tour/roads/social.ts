/*
 * Takes two players through one continuous story, in which later steps rely on what earlier ones
 * left behind. `play` reads both names once, packs them with the two players into a `Pair`, and
 * hands that to each step in turn. Besides the game's state, the steps pass on open views: `found`
 * ends with `GuildView` open for both players, and `fight` starts by tapping its tabs. In the same
 * way, `teach` expects the `FateView` that `live` left open. Moving or leaving out a step
 * therefore also breaks the steps after it.
 */
import type { Road } from '../Road';
import type { Tourist } from '../Tourist';

const OWN_NAME = `classes.find('Player').in.name`;
/**
 * Stays source text instead of a value, because `found` first reads it and then builds it into a
 * condition that has to be evaluated anew.
 */
const POWER = `classes.find('Player').in.clientAbility`;
/**
 * Arguments for `tapIcon`: the first leads to `FriendView`, the second to `FateView`.
 */
const [FRIENDS, FATE] = [64_032, 64_035];
const BEAST = 70_016;
/** Returns the player's position in the damage ranking of the guild's beast. Undefined before the first hit. */
const OWN_PLACE = `(beasts => {
  const beast = beasts.getBossByCycle();
  beasts.getPartyBossRankList(beast.id);
  return beast.selfRankInfo.rank;
})(classes.find('PartyBossManager').in)`;

/** Returns the path of a player's row in a list. */
const rowOf = (list: string, key: string, name: string) =>
  `${list}.children.find(row => row.data.${key} === '${name}')`;

/**
 * `own` is the name of `player`, and `other` is the name of `friend`. Each player searches lists
 * for the opposite name, so swapping them would make `rowOf` look for the wrong row.
 */
interface Pair {
  readonly player: Tourist;
  readonly friend: Tourist;
  readonly own: string;
  readonly other: string;
}

/** The players meet in the chat, and become friends. */
async function meet({ player, friend, own, other }: Pair): Promise<void> {
  // The friend has to write first, because the player finds him through the row of his message.
  await friend.tapOne('ChatViewInBattleView');
  await friend.tap('ChatView', 'inputTxt');
  await friend.page.keyboard.type('有人同行吗');
  await friend.tap('ChatView', 'sendBtn');
  await friend.close('ChatView');
  await player.tapOne('ChatViewInBattleView');
  await player.tap('ChatView', `${rowOf('msgList', 'srcName', other)}.headIcon`);
  await player.tap('PlayerInfoWindowView', 'followBtn');
  await player.close('PlayerInfoWindowView');
  await player.close('ChatView');
  await friend.toCity();
  await friend.tapIcon(FRIENDS);
  // Following has to be mutual. The friend looks for the player under the second tab and follows
  // him back, then returns to the first tab to send the gifts.
  await friend.tap('FriendView', 'tabBar.rendererAt(1)');
  await friend.tap('FriendView', `${rowOf('page.list', 'name', own)}.followBtn`);
  await friend.tap('FriendView', 'tabBar.rendererAt(0)');
  await friend.tap('FriendView', 'page.oneKeySendBtn');
  await friend.close('FriendView');
}

/** One player founds a guild, and accepts the other player as a member. */
async function found({ player, friend, own, other }: Pair): Promise<void> {
  // Derived from the founder's name, so that the friend can find exactly this guild in the list:
  // "A" founds "A帮".
  const guild = `${own}帮`;
  await player.toCity();
  await player.tap('HomeCityView', 'partyBtn.touchGrp');
  await player.tap('GuildCreateView', 'createBtn');
  await player.tap('GuildCreateWindow', 'nameInput');
  await player.page.keyboard.type(guild);
  await player.tap('GuildCreateWindow', 'createBtn');
  // The guild must exist before the friend searches the list for it.
  await player.sees('GuildView');
  await friend.tap('HomeCityView', 'partyBtn.touchGrp');
  await friend.tap('GuildCreateView', `${rowOf('partyList', 'name', guild)}.applyBtn`);
  await player.tap('GuildView', 'page.applyBtn');
  await player.tap('GuildApplicationView', `${rowOf('applyList', 'name', other)}.agreeBtn`);
  await player.close('GuildApplicationView');
  await friend.sees('GuildView');
  for (const [button, window] of [
    ['memberBtn', 'GuildMemberListView'],
    ['listBtn', 'GuildListView'],
    ['noticeBtn', 'GuildModifyNoticeWindowView'],
    ['renameBtn', 'GuildModifyNameWindowView'],
    ['taskBtn', 'GuildActivityMainView'],
  ]) {
    // The inner arrays are typed as `string[]`, so their elements may count as undefined. The `!`
    // is sound because each pair above has two elements.
    await player.visit('GuildView', `page.${button}`, window!);
  }
  await player.tap('GuildView', 'page.donateBtn');
  await player.tap('GuildDonateWindowView', 'donateList.rendererAt(0).donateBtn');
  await player.close('GuildDonateWindowView');
  await player.tap('GuildView', 'tabBar.rendererAt(1)');
  await player.tap('GuildView', 'page.goldItem.sacrificeBtn');
  // Waits until the offering is counted before the reward box is opened.
  await player.until('his offering', `classes.find('Player').in.partyDaySacrifice`);
  await player.visit('GuildView', 'page.box1', 'GuildSacrificeRewardView');
  await player.tap('GuildView', 'tabBar.rendererAt(3)');
  // Must be read before the tap. If it were read afterwards, the rise could already be included,
  // and a condition such as "power > 1500" would wait for a second rise.
  const power = await player.read(POWER);
  await player.tap('GuildView', 'page.upBtn');
  await player.until('his power to rise', `${POWER} > ${power}`);
}

/** The players fight together in the guild's dungeon and against its beast. */
async function fight({ player, friend, own }: Pair): Promise<void> {
  await player.tap('GuildView', 'tabBar.rendererAt(2)');
  await player.tap('GuildView', 'page.createTeamBtn');
  await friend.tap('GuildView', 'tabBar.rendererAt(2)');
  // `rowOf` pastes the key behind `row.data.`, so a method call works as well as a property.
  await friend.tap('GuildView', `${rowOf('page.teamOrPlayerInfoList', 'getLeaderName()', own)}.joinBtn`);
  // The leader must not start before the friend's client knows its team, because both are expected
  // in the dungeon.
  await friend.until('a team', `classes.find('PartyDungeonCon').in.team`);
  await player.tap('GuildView', 'page.challengeBtn');
  // Two loops, so that both players are seen in the room before either of them leaves.
  for (const each of [player, friend]) await each.isIn('PartyDungeonRoom');
  for (const each of [player, friend]) await each.home();
  await player.ask(`clock?cycle=${BEAST}`);
  for (const each of [player, friend]) {
    await each.tap('GuildView', 'tabBar.rendererAt(0)');
    await each.tap('GuildView', 'page.beastBtn');
    await each.tap('GuildBeastView', 'challengeBtn');
  }
  for (const each of [player, friend]) {
    await each.isIn('PartyRoom');
    // Evaluating `OWN_PLACE` also requests the ranking again, so a rank that is undefined at first
    // can still appear.
    await each.until('his place among those who fight it', OWN_PLACE);
  }
  // 0.95 hours are 57 minutes. Both players need a place in the ranking before this, as each of
  // them is then expected to get the result view.
  await player.ask('clock?hours=0.95');
  for (const each of [player, friend]) {
    await each.home();
    await each.close('GuildBeastResultView');
    await each.toCity();
    await each.tap('HomeCityView', 'partyBtn.touchGrp');
    await each.tap('GuildView', 'page.warBtn');
    await each.tap('GuildBossView', 'challengeBtn');
    await each.isIn('PartyPerBossRoom');
  }
  for (const each of [player, friend]) {
    await each.home();
    await each.close('GuildBossView');
  }
}

/**
 * The player proposes, the friend agrees, and both confirm the result. The first candidate is
 * chosen without comparing names, so this relies on the friend being at the top of the list.
 */
async function marry({ player, friend }: Pair): Promise<void> {
  await player.toCity();
  await player.tapIcon(FATE);
  await player.tap('FateView', 'page.chooseBtn');
  await player.tap('FateView', 'page.candidateList.rendererAt(0)');
  await player.tap('FateView', 'page.marryBtn');
  await player.tap('FateWeddingWindowView', 'sureBtn');
  await friend.tap('FateWeddingProposeWindowView', 'agreeBtn');
  for (const each of [player, friend]) await each.tap('FateWeddingResultWindowView', 'sureBtn');
}

/** The married players improve their house and play the dungeon for couples. */
async function live({ player, friend }: Pair): Promise<void> {
  for (const each of [player, friend]) {
    await each.toCity();
    await each.tapIcon(FATE);
  }
  await player.tap('FateView', 'tabBar.rendererAt(1)');
  const house = `classes.find('Player').in.buildExp`;
  const before = await player.read<number>(house);
  await player.tap('FateView', 'page.upBtn');
  // Accepts any change of the value, not only a rise.
  await player.until('a better house', `${house} !== ${before}`);
  await player.tap('FateView', 'tabBar.rendererAt(2)');
  await player.tap('FateView', 'page.createTeamBtn');
  await friend.tapNamed('sureBtn');
  // The friend joins by confirming a button, not through a list. The dungeon may only be started
  // once the team counts two members.
  await player.until('his mate', `classes.find('FateCon').in.myTeamInfo.memberNum === 2`);
  await player.tap('FateView', 'page.challengeBtn');
  for (const each of [player, friend]) await each.isIn('MarryDungeonRoom');
  for (const each of [player, friend]) await each.home();
}

/** One player becomes the mentor of the other player. */
async function teach({ player, friend, other }: Pair): Promise<void> {
  // A master must have a higher level.
  await friend.command('debug_addLv', -20);
  // `live` left `FateView` open for both players. The player closes it to reach his friend list,
  // while the friend keeps it and accepts the request there.
  await player.home();
  await player.close('FateView');
  await player.toCity();
  await player.tapIcon(FRIENDS);
  await player.tap('FriendView', `${rowOf('page.list', 'name', other)}.headIcon`);
  await player.tap('PlayerInfoWindowView', 'apprenticeBtn');
  await friend.home();
  await friend.tap('FateView', 'tabBar.rendererAt(3)');
  await friend.tap('FateView', 'page.tabBar.rendererAt(2)');
  // The label is compared exactly, including the space between the two characters.
  await friend.tapOne('Button', `it.label === '应 允'`);
  await friend.until('a master', `classes.find('Player').in.masterRid`);
}

/** Two players use all features that need a friend. */
export const play: Road = async (player, arrive, restart) => {
  const friend = await arrive('friend');
  // `Promise.all` keeps the order of its input, so the first name belongs to `player` although
  // both are read at the same time.
  const [own, other] = await Promise.all([player, friend].map(each => each.read<string>(OWN_NAME)));
  const pair = { player, friend, own: own!, other: other! };
  await meet(pair);
  await found(pair);
  await fight(pair);
  await marry(pair);
  await restart();
  // After the restart, both players first have to confirm a window before `live` can go on.
  for (const each of [player, friend]) await each.tapNamed('sureBtn');
  await live(pair);
  await teach(pair);
};
