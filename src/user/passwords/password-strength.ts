import { StrengthCondition } from './password-conditions';
import { ConditionName } from './password-options';

export enum PasswordStrengthLevel {
  /** No condition that counts is met. */
  None = -1,
  Low,
  Medium,
  High,
}

export interface PasswordStrengthResult {
  readonly Score: number;
  readonly MaxScore: number;
  readonly Strength: PasswordStrengthLevel;
  /** What the password lacks of the required conditions. */
  readonly Errors: Readonly<Partial<Record<ConditionName, string>>>;
  readonly ErrorMessages: readonly string[];
  /** The conditions that count for the strength. */
  readonly Conditions: readonly { name: ConditionName; passed: boolean; required: boolean }[];
  /** It meets every required condition and has at least half of the score. */
  readonly Valid: boolean;
}

export function measureStrength(
  password: string,
  conditions: readonly StrengthCondition[],
): PasswordStrengthResult {
  const checked = conditions.map((condition) => ({ ...condition, lack: condition.Condition(password) }));
  const broken = checked.filter(({ lack, Required }) => lack && Required);
  const Score = sumScores(checked.filter(({ lack }) => !lack));
  const MaxScore = sumScores(checked);
  const Strength = Score ? Math.floor((Score / MaxScore) * 2) : PasswordStrengthLevel.None;
  return {
    Score,
    MaxScore,
    Strength,
    Errors: Object.fromEntries(broken.map(({ Name, lack }) => [Name, lack])),
    ErrorMessages: broken.map(({ lack }) => lack),
    Conditions: checked
      .filter((condition) => condition.Score)
      .map(({ Name, lack, Required }) => ({ name: Name, passed: !lack, required: Required })),
    Valid: broken.length === 0 && Strength > PasswordStrengthLevel.Low,
  };
}

function sumScores(conditions: readonly StrengthCondition[]): number {
  return conditions.reduce((sum, { Score }) => sum + Score, 0);
}
