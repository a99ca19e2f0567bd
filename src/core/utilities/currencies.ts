/** ISO 4217, with the ruble's former code 810 that the bank still uses beside 643. */
const codes = `
  008 ALL, 012 DZD, 032 ARS, 036 AUD, 044 BSD, 048 BHD, 050 BDT, 051 AMD, 052 BBD, 060 BMD,
  064 BTN, 068 BOB, 072 BWP, 084 BZD, 090 SBD, 096 BND, 104 MMK, 108 BIF, 116 KHR, 124 CAD,
  132 CVE, 136 KYD, 144 LKR, 152 CLP, 156 CNY, 170 COP, 174 KMF, 188 CRC, 192 CUP, 203 CZK,
  208 DKK, 214 DOP, 222 SVC, 230 ETB, 232 ERN, 238 FKP, 242 FJD, 262 DJF, 270 GMD, 292 GIP,
  320 GTQ, 324 GNF, 328 GYD, 332 HTG, 340 HNL, 344 HKD, 348 HUF, 352 ISK, 356 INR, 360 IDR,
  364 IRR, 368 IQD, 376 ILS, 388 JMD, 392 JPY, 398 KZT, 400 JOD, 404 KES, 408 KPW, 410 KRW,
  414 KWD, 417 KGS, 418 LAK, 422 LBP, 426 LSL, 430 LRD, 434 LYD, 446 MOP, 454 MWK, 458 MYR,
  462 MVR, 480 MUR, 484 MXN, 496 MNT, 498 MDL, 504 MAD, 512 OMR, 516 NAD, 524 NPR, 532 ANG,
  533 AWG, 548 VUV, 554 NZD, 558 NIO, 566 NGN, 578 NOK, 586 PKR, 590 PAB, 598 PGK, 600 PYG,
  604 PEN, 608 PHP, 634 QAR, 643 RUB, 646 RWF, 654 SHP, 682 SAR, 690 SCR, 702 SGD, 704 VND,
  706 SOS, 710 ZAR, 728 SSP, 748 SZL, 752 SEK, 756 CHF, 760 SYP, 764 THB, 776 TOP, 780 TTD,
  784 AED, 788 TND, 800 UGX, 807 MKD, 810 RUR, 818 EGP, 826 GBP, 834 TZS, 840 USD, 858 UYU,
  860 UZS, 882 WST, 886 YER, 901 TWD, 924 ZWG, 925 SLE, 926 VED, 927 UYW, 928 VES, 929 MRU,
  930 STN, 931 CUC, 933 BYN, 934 TMT, 936 GHS, 938 SDG, 940 UYI, 941 RSD, 943 MZN, 944 AZN,
  946 RON, 947 CHE, 948 CHW, 949 TRY, 950 XAF, 951 XCD, 952 XOF, 953 XPF, 955 XBA, 956 XBB,
  957 XBC, 958 XBD, 959 XAU, 960 XDR, 961 XAG, 962 XPT, 963 XTS, 964 XPD, 965 XUA, 967 ZMW,
  968 SRD, 969 MGA, 970 COU, 971 AFN, 972 TJS, 973 AOA, 975 BGN, 976 CDF, 977 BAM, 978 EUR,
  979 MXV, 980 UAH, 981 GEL, 984 BOV, 985 PLN, 986 BRL, 990 CLF, 994 XSU, 997 USN, 999 XXX`;

/**
 * Each entry becomes a pair of numeric and letter code. `trim()` has to come before the split: "
 * 012 DZD" would otherwise yield an empty key with "012" as its value. Keys remain texts, so "008"
 * keeps its zeros. Both calls carry a pure mark, since a bundler that drops the outer one would
 * still have to keep an unmarked argument.
 */
const baseCode: Readonly<Record<string, string | undefined>> = /* @__PURE__ */ Object.fromEntries(
  /* @__PURE__ */ codes.split(',').map((entry) => entry.trim().split(' ') as [string, string]),
);

/**
 * The two directions differ in cost: a numeric code is a plain property lookup, a letter code is
 * searched for.
 */
export const CurrencyCodes = {
  /** Letter code by numeric code: "840" gives "USD". */
  BaseCode: baseCode,

  // The way back from letter to number: "USD" gives "840", "RUR" gives "810" and "RUB" gives
  // "643". The comparison is exact, so "usd" finds nothing and gives `undefined`.
  numericOf(letter: string): string | undefined {
    // The first match is enough because a letter code stands in the table only once.
    return Object.keys(baseCode).find((code) => baseCode[code] === letter);
  },
};

/** The currencies in which a deposit can be opened. */
export const CurrencyAliases = [{ Alias: 'RUR' }, { Alias: 'EUR' }, { Alias: 'USD' }] as const;
