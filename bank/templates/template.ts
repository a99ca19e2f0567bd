import type { Fields } from '../core/documents.ts';
import type { PlanOrder } from './template-plans.ts';

/** What a company calls a template, and its picture. */
export interface Description {
  name?: string;
  description?: string;
  /** Bare Base64. */
  image?: string;
}

/** A payment that a company keeps to repeat it. */
export interface Template extends Description {
  id: string;
  companyId: string;
  /** The payment that it makes. */
  document: Fields;
  plan?: PlanOrder;
  errorMessage?: string;
}
