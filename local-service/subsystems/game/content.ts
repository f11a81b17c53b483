import type {
  AnswerOption,
  SundrelParticipant,
  SundrelPrize,
  SundrelQuestion,
  SundrelRound,
  SundrelStaticContent,
} from '@core/features/game/types';
import type { Amounts } from '../books/types.ts';
import { pictureUrl } from '../pictures/catalog.ts';

/** `popular` lists the most popular responses, the first on top. */
interface Question extends SundrelQuestion {
  popular: string[];
  guestGuesses: string[];
}

export interface Round extends SundrelRound {
  questions: Question[];
  /** How many other players match every response. */
  otherWinners: number;
}

const idOf = (label: string) => label.toLowerCase().replaceAll(/[^a-z0-9]+/g, '-');
const options = (...labels: string[]): AnswerOption[] => labels.map((label) => ({ id: idOf(label), label }));

export const ROUNDS: Round[] = [
  {
    id: 'home',
    otherWinners: 412,
    title: 'Home sweet home',
    basePoints: 100,
    poolType: 'per_question',
    questions: [
      {
        id: 'moving-day',
        type: 'MULTIPLE_CHOICE',
        difficulty: 'easy',
        questionText: 'What do members do first on moving day?',
        guessCount: 3,
        answerOptions: options(
          'Make the bed',
          'Order pizza',
          'Hang curtains',
          'Set up Wi-Fi',
          'Take a nap',
          'Put on music',
          'Stock the fridge',
          'Find a charger',
          'Say hi next door',
        ),
        popular: ['order-pizza', 'set-up-wi-fi', 'make-the-bed'],
        guestGuesses: ['order-pizza', 'put-on-music', 'make-the-bed'],
      },
      {
        id: 'the-chair',
        type: 'TRUE_FALSE',
        difficulty: 'easy',
        questionText: 'True or false: most members own a chair that only holds clothes.',
        guessCount: 1,
        answerOptions: options('True', 'False'),
        popular: ['true'],
        guestGuesses: ['true'],
      },
    ],
  },
  {
    id: 'food',
    otherWinners: 96,
    title: 'What’s for dinner?',
    basePoints: 100,
    poolType: 'shared',
    answerOptions: options('Tacos', 'Ramen', 'Pizza', 'Sushi', 'Burgers', 'Dumplings', 'Curry', 'Pasta', 'Pancakes'),
    questions: [
      {
        id: 'rainy-night',
        type: 'MULTIPLE_CHOICE',
        difficulty: 'medium',
        questionText: 'What do members order on a rainy night?',
        guessCount: 3,
        popular: ['ramen', 'pizza', 'curry'],
        guestGuesses: ['ramen', 'dumplings', 'curry'],
      },
      {
        id: 'every-day',
        type: 'MULTIPLE_CHOICE',
        difficulty: 'medium',
        questionText: 'What could members eat every day for a month?',
        guessCount: 3,
        popular: ['tacos', 'sushi', 'pasta'],
        guestGuesses: ['pancakes', 'burgers', 'pasta'],
      },
    ],
  },
  {
    id: 'neighborhood',
    otherWinners: 58,
    title: 'Around the block',
    basePoints: 100,
    poolType: 'per_question',
    questions: [
      {
        id: 'great-block',
        type: 'MULTIPLE_CHOICE',
        difficulty: 'hard',
        questionText: 'What makes a block feel like home?',
        guessCount: 3,
        answerOptions: options(
          'A dog park',
          'Street trees',
          'Live music',
          'A good bakery',
          'A library',
          'Coffee nearby',
          'A laundromat',
          'A quiet street',
          'Friendly faces',
        ),
        popular: ['coffee-nearby', 'friendly-faces', 'street-trees'],
        guestGuesses: ['a-good-bakery', 'friendly-faces', 'live-music'],
      },
      {
        id: 'coffee-shops',
        type: 'OVER_UNDER',
        difficulty: 'hard',
        questionText: 'Over or under: the average member lives near 4 coffee shops.',
        guessCount: 1,
        answerOptions: options('Over', 'Under'),
        popular: ['over'],
        guestGuesses: ['under'],
      },
    ],
  },
];

export const optionsOf = (round: Round, question: Question): AnswerOption[] =>
  question.answerOptions ?? round.answerOptions ?? [];

export const HOST: SundrelParticipant = {
  name: 'Nadia Brooks',
  title: 'Host',
  imageUrl: pictureUrl('portrait', 'woman', 'Nadia Brooks'),
};

export const GUEST: SundrelParticipant = {
  name: 'Theo Lang',
  title: 'Guest, baker and block-party regular',
  imageUrl: pictureUrl('portrait', 'man', 'Theo Lang'),
};

export const PRIZES: SundrelPrize[] = [{ displayName: '500 points' }, { displayName: '$5 of Zelk Cash' }];
/** What the prizes are worth on the member's books. */
export const PRIZE_AMOUNTS: Amounts = { points: 500, zelkCashCents: 500 };
export const WINNING_SCORE = 1200;

export const CONTENT: SundrelStaticContent = {
  collaboration: {
    title: 'Played with the neighborhood’s chefs',
    subtitle: 'They set a table for members this month.',
  },
  collaboration_screen_id: 'SundrelCollaboration',
  collaboration_placement_id: 'sundrel_collaboration',
  landing_sub_header: { title: 'Guess what members said. Match the most popular answers to win.' },
  how_to_win: {
    steps: [
      { icon: 'chat-circle-regular', text: 'We asked members six questions about home, food and the neighborhood.' },
      { icon: 'check-circle-regular', text: 'Guess their most popular answers. Every match scores.' },
      { icon: 'trend-up-regular', text: 'Later rounds are worth more, so stay until the end.' },
      { icon: 'trophy-regular', text: 'Score 1,200 points or more and you win a prize.' },
    ],
  },
  meet_host_and_guest_header: { title: 'Who you’re playing with' },
  round_intro_header: { title: 'Get ready' },
  cta_labels: {
    start: 'Let’s play',
    play: 'Start round 1',
    next: 'Next question',
    lock_in: 'Lock in my guesses',
    claim: 'Claim my prize',
    done: 'Done',
  },
  guesses_locked_header: { title: 'Your guesses are', subtitle: 'Locked in' },
  scores_live_header: { title: 'The reveal starts in' },
  winners_countdown_header: { title: 'Winners are announced in' },
  sundrel_winners_header: { title: 'winners this month' },
  how_you_stacked_up_header: { title: 'How you stacked up' },
  your_answers_header: { title: 'Your answers' },
  prize_breakdown_header: { title: 'You won', subtitle: 'Claim it and we’ll add it to your account right away.' },
  sundrel_non_winner: {
    title: 'Not this time',
    subtitle: 'It takes 1,200 points to win. There’s a new game every month, on the 1st.',
  },
  score_breakdown_footer: { title: 'Each match scores 100 points in round 1, 200 in round 2 and 300 in round 3.' },
  sundrel_winner_confirmation: { title: 'It’s all yours', subtitle: 'See you at the next game, on the 1st.' },
};
