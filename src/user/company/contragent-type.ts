/** The kind of a company, or of whomever a payment goes to. The bank writes the member's name. */
export enum ContragentType {
  UNKNOWN = 0,
  /** A private person. */
  FL = 1,
  /** A sole trader. */
  IP = 2,
  /** A legal entity. */
  UL = 3,
  /** Customs. */
  TAMOZH = 4,
  /** The tax office, or another part of the budget. */
  NALOG = 5,
  GIS_GMP = 6,
  /** The payee has accounts of different kinds. */
  MIXED = 7,
  BUDGET = 8,
  /** The tax office, for somebody else. */
  NALOG_THIRD_PARTY = 9,
  ANY = 10,
  PAYSELF = 11,
  /** Another account of the same company. */
  SELF = 12,
  /** A payee abroad. */
  BEN = 13,
}
