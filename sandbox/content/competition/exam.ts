/*
 * Runs a quiz of ten questions with rewards by rank, twice an hour. `exam` gives other modules the
 * schedule, the level and the number of questions, while the time limits go to the client tables
 * through `parameters`. The question list is written with the right answer first, and `sheet`
 * moves that answer to a changing place before the rows are exported.
 */
import { hallPages } from '../activities/hall';
import { prizes } from '../bosses/shared';
import { functions, group, messages, redPoints, schedules, table, titles } from '../table';

const FUNCTION = 70_013;
const ACTIVITY = 1013;
const CYCLE = 70_013;
const DROPS = 70_400;
const LEVEL = 28;

/** Settings of the exam. The schedule starts it twice an hour. */
export const exam = { cycle: CYCLE, level: LEVEL, questions: 10 } as const;

export const opening = functions([
  {
    id: FUNCTION,
    name: '科举',
    picture: 'scroll-quill',
    level: LEVEL,
    description: '十题定乾坤，一朝看尽长安花。',
  },
]);

export const times = schedules([{ id: CYCLE, desc: '科举', minute: '15,45', duration: 300 }]);

/**
 * ACTIVITY also serves as the ID of the reward row, which is how `rankReward` in the activity
 * finds it.
 */
const awards = prizes(ACTIVITY, DROPS, 6);
export const ranks = table('RankAwardData', [awards.row]);
export const drops = table('DropGroupData', awards.groups);

export const activity = table('ActivityMgrData', [
  {
    id: ACTIVITY,
    type: 1,
    pageType: 2,
    funcId: FUNCTION,
    order: 4,
    res: 'book_master~科举',
    cycleList: [CYCLE],
    cycleDesc: '每小时一刻、三刻开考',
    textLink: 3,
    textLinkParam: 'ImperialExamMainView',
    rules: '共十题，每题限时作答，答得越快得分越高。<br/>放榜后按名次以信件奉上奖励。',
    showItems: [103, 102, 13],
    rankReward: ACTIVITY,
  },
]);

/**
 * The times must fit into the 300 seconds of the schedule: 60 to prepare and ten rounds of 15 + 5
 * make 260. More questions or longer answers need a longer `duration`.
 */
export const parameters = table('SystemParamData', {
  IMPERIAL_EXAM_ACTIVITY_ID: ACTIVITY,
  IMPERIAL_EXAM_PREPARE_TIME: 60,
  IMPERIAL_EXAM_ANSWER_TIME: 15,
  IMPERIAL_EXAM_NEXT_TIME: 5,
});

/** Pictures with the titles of the best three players. */
export const pictures = group(
  'ui_common',
  Object.fromEntries(
    [1, 2, 3].map(rank => [
      `imperialExam_word_rank_${rank}`,
      `assets/res/ui/common/imperialExam_word_rank_${rank}.png`,
    ]),
  ),
);

/** Questions with four answers each. The first answer is the right one. */
const questions: readonly (readonly [content: string, ...options: string[]])[] = [
  ['“床前明月光”出自谁的笔下？', '李白', '杜甫', '王维', '白居易'],
  ['“国破山河在，城春草木深”的作者是？', '杜甫', '李商隐', '杜牧', '岑参'],
  ['殿试第二名称为？', '榜眼', '探花', '状元', '解元'],
  ['乡试第一名称为？', '解元', '会元', '状元', '贡士'],
  ['下列哪样不在“文房四宝”之中？', '琴', '笔', '墨', '砚'],
  ['二十四节气以何为首？', '立春', '冬至', '雨水', '惊蛰'],
  ['端午节纪念的是哪位诗人？', '屈原', '宋玉', '陶渊明', '曹植'],
  ['《孙子兵法》的作者是？', '孙武', '孙膑', '吴起', '尉缭'],
  ['围棋棋盘纵横各有几道？', '十九道', '十七道', '十五道', '二十一道'],
  ['五行之中，克火者为？', '水', '木', '金', '土'],
  ['梅、兰、竹、菊合称？', '四君子', '岁寒三友', '四大名花', '花中四友'],
  ['“但愿人长久”的下一句是？', '千里共婵娟', '把酒问青天', '何似在人间', '起舞弄清影'],
  ['十二生肖以何为首？', '鼠', '牛', '虎', '龙'],
  ['汉代出使西域、开通丝路的是？', '张骞', '班超', '苏武', '卫青'],
  ['刘备三顾茅庐，请的是谁？', '诸葛亮', '庞统', '徐庶', '司马徽'],
  ['《史记》的作者是？', '司马迁', '班固', '司马光', '陈寿'],
  ['世人尊为“书圣”的是？', '王羲之', '颜真卿', '柳公权', '怀素'],
  ['世人尊为“茶圣”的是？', '陆羽', '卢仝', '蔡襄', '皎然'],
  ['“破釜沉舟”说的是谁？', '项羽', '刘邦', '韩信', '章邯'],
  ['“卧薪尝胆”说的是谁？', '勾践', '夫差', '范蠡', '伍子胥'],
  ['“红豆生南国”的作者是？', '王维', '孟浩然', '李白', '王昌龄'],
  ['“飞流直下三千尺”写的是哪座山的瀑布？', '庐山', '黄山', '泰山', '华山'],
  ['《水浒传》中的“黑旋风”是？', '李逵', '鲁智深', '武松', '林冲'],
  ['一更天指的是哪个时辰？', '戌时', '酉时', '亥时', '子时'],
];

/**
 * IDs follow the order of the list, so a question inserted in the middle changes the ID and the
 * right place of those after it. Append new ones at the end, each with exactly three wrong
 * answers: with two, an insertion at place 3 would land at 2, and `rightOption` would point past
 * the end.
 */
export const sheet = table(
  'QuestionsData',
  questions.map(([content, right, ...wrong], index) => {
    // Gives 0, 3, 2, 1 and then starts again, so the right answer visits all four places evenly
    // and stays the same on every load. For the second question the place is 3: the answer goes
    // behind the three wrong ones and `rightOption`, which counts from 1, is 4.
    const place = (3 * index) % 4;
    return { id: index + 1, content, option: wrong.toSpliced(place, 0, right), rightOption: place + 1 };
  }),
);

export const points = redPoints([{ code: 20_604, under: hallPages.timed, funcIdList: [FUNCTION] }]);

export const windowTitles = titles({
  ImperialExamMainView: '科举',
  ImperialExamRankView: '科举榜单',
  ImperialExamResultView: '放榜',
});

export const texts = messages('科举', {
  imperial_exam_answered: '此题已经作答，或时间已过',
  imperial_exam_my_rank: '我的名次：{$0}',
  imperial_exam_my_score: '我的得分：{$0}',
  imperial_exam_out_of_rank: '我的名次：未上榜',
  imperial_exam_score: '{$0}分',
  imperial_exam_today_score: '本次得分：{$0}',
});
